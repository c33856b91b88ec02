/*
 * Holds the preparation scene until its processes are done, then loads the race.
 * `GamePlayPreprocessing` polls the listed processes every frame, and two of the components that
 * can be listed are defined here as well. What they produce goes into shared variables or a global
 * flag.
 */
#include "race/session/preparation/game_play_preprocessing.h"

#include <algorithm>

#include "data/records/player/player_data.h"
#include "data/rules/race/race_rewards.h"
#include "engine/content/scene_loading.h"
#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "net/store/player.h"
#include "race/session/race_scenes.h"
#include "services/cache/menu_entry.h"
#include "services/race/game_static.h"
#include "services/remote/remote_config.h"

namespace race {

DESCRIBE(GamePlayPreprocessing, FIELD(Processes));
DESCRIBE(GamePlaySetup, FIELD(_mapName), FIELD(_layoutName));
DESCRIBE(GamePlayABConfig, FIELD(_autoAccel));

namespace {

struct AutoBrakeSetting {
    bool IsApplied = false;
};

/// The race returns there unless one of its screens leads elsewhere.
MenuEntry EntryAfterThisRace() {
    // A room is checked before the rank, so a ranked race that came from a room returns to the
    // lobby. What remains is treated as a campaign stage, recorded with the best place held before
    // this race, or 0 on a non-linear stage.
    if (GameStatic::Race().IsFromRoom()) return {.LayerToShowOnExit = OutGameLayer::LobbyRoomLayer};
    if (GameStatic::Race().IsRanked()) return {.LayerToShowOnExit = OutGameLayer::PVPRankLayer};
    const auto& stage = GameStatic::Stage();
    const int place =
        stage.IsNonLinear() ? 0 : Rules::BestPlaceSoFar(*DataManagerStatic::PlayerData(), stage.Map, stage.Level);
    return {.Raced = MenuEntry::RacedStage{stage, place}};
}

}  // namespace

void GamePlayPreprocessing::WhenCreated() {
    MenuEntry::Current() = EntryAfterThisRace();
}

void GamePlayPreprocessing::EachFrame() {
    // An empty list counts as complete, so the race would load on the first frame.
    if (!std::ranges::all_of(Processes, [](Weak<IProcess> process) { return process->IsComplete(); })) return;

    // Comes before the load, which takes more than a frame; otherwise the next frame would start
    // another.
    SetEnabled(false);
    LoadRace();
}

Task<> GamePlayPreprocessing::LoadRace() {
    try {
        co_await Scenes::LoadAsync(std::string(RaceScenes::Race));
    } catch (const std::exception& error) {
        RaceScenes::Abandon(this, error.what());
    }
}

void GamePlaySetup::WhenCreated() {
    _mapName->SetValue(GameStatic::MapName());
    _layoutName->SetValue(GameStatic::Layout());
    _isComplete = true;
}

bool GamePlayABConfig::IsComplete() const {
    return Global<AutoBrakeSetting>().IsApplied;
}

bool GamePlayABConfig::UseAutoBreak() {
    return FirebaseManager::GetRemoteConfigIntValue("auto_break", true) != 0;
}

void GamePlayABConfig::WhenCreated() {
    constexpr float BrakingThrottle = -0.75f;
    // The flag is set even when the remote setting is off, since `IsComplete` waits for it. Later
    // instances in the same run find it set and leave the throttle alone.
    if (!std::exchange(Global<AutoBrakeSetting>().IsApplied, true) && UseAutoBreak())
        _autoAccel->SetValue(BrakingThrottle);
}

}  // namespace race
