/*
 * Settles how hard the bots drive and which assets drive them, then writes the result into the
 * shared `_data`. The difficulty comes first, as an index into a preset list, because the brain
 * set that gets loaded may be a group that is indexed by it. The factor is written to
 * `CurrentDifficultyFactor` before the first asset is awaited. Completion is flagged only after
 * `_data` has been filled; an exception on the way abandons the race instead.
 */
#include "race/session/preparation/director_preprocessing.h"

#include "common/loading/loading_helper.h"
#include "data/records/cars/car.h"
#include "data/records/race/entrance_requirement.h"
#include "data/records/race/race_level.h"
#include "engine/core/describe.h"
#include "net/store/garage/cars.h"
#include "race/bots/settings/director_data.h"
#include "race/session/race_level_utilities.h"
#include "race/session/race_scenes.h"
#include "services/race/game_static.h"
#include "services/user/user_data.h"

namespace race {

DESCRIBE(DifficultySetting, FIELD(DifficultThresholds), FIELD(DifficultyFactor));
DESCRIBE(DirectorPreprocessing::LevelDifficultyBasedOnCar, FIELD(CarID), FIELD(Difficulties));
DESCRIBE(DirectorPreprocessing, FIELD(_difficultyThresholdPresets), FIELD(_defaultDifficultyThresholdPresets),
         FIELD(_data), FIELD(CurrentDifficultyFactor));

namespace {

Task<Weak<BotStatsAndBehaviourMethods>> LoadBehaviourMethod() {
    auto method = co_await LoadingHelper::AssetBundleLoadDataByKeyAsync<BotStatsAndBehaviourMethods>(
        "BotStatsAndBehaviourMethods");
    if (method) {
        Log::Info("BotStatsAndBehaviourMethod is loaded");
        co_return method;
    }

    // A fresh instance with its default values stands in, so a failed load costs the configured
    // methods but not the race. The level is read just for the log.
    method = Asset::Create<BotStatsAndBehaviourMethods>();
    const auto level = RaceLevelUtilities::CurrentRaceLevel();
    Log::Error("BotStatsAndBehaviourMethod is cannot be loaded from addressable!");
    Log::Info("Bot stats auto-balance: {}", level && !level->EnemyStatsFromConfig ? "True" : "False");
    Log::Info("BotsBehaviourMethod is{}", EnumName(method->BotsBehaviourMethod));
    co_return method;
}

Weak<VehicleBrainCollection> ResolveBrainSet(Weak<VehicleBrainCollection> set, int difficulty) {
    // The order matters: what a group gives for the difficulty may itself be a random collection,
    // which is then drawn from. A plain collection passes through unchanged. `difficulty` may be
    // -1 here.
    if (const auto group = set.As<VehicleBrainGroup>()) set = group->Get(difficulty);
    if (const auto choice = set.As<RandomVehicleBrainCollection>()) set = choice->Get();
    return set;
}

}  // namespace

Task<> DirectorPreprocessing::Prepare() {
    // `WhenCreated` drops the task, so a failure has to be handled inside this coroutine.
    try {
        std::string brainSetKey = GameStatic::BrainSet();
        int difficulty = -1;
        // A brain set named by `GameStatic` wins. The difficulty then stays -1 and the factor
        // keeps its initial 1.
        if (const auto level = RaceLevelUtilities::CurrentRaceLevel(); level && brainSetKey.empty()) {
            difficulty = ChooseDifficulty();
            brainSetKey = level->Laps == 1 ? "ShortRaceBrainGroup" : "DefaultBrainGroup";
            if (difficulty < 0) Log::Error("[Gameplay] Can't find difficulty");
        }
        co_await LoadData(brainSetKey, GameStatic::BotBehaviourProfile(), difficulty);
    } catch (const std::exception& error) {
        RaceScenes::Abandon(this, error.what());
    }
}

int DirectorPreprocessing::ChooseDifficulty() {
    const int carId = DataManagerStatic::GetCarEquipInfo()->Id;
    const int own = _difficultyThresholdPresets.FindIndex([&](const auto& each) { return each.CarID == carId; });
    const auto presets = own < 0 ? _defaultDifficultyThresholdPresets : _difficultyThresholdPresets[own].Difficulties;

    const auto requirement = RaceLevelUtilities::CurrentRaceLevel()->EntranceRequirement;
    const int power = DataManagerStatic::GetCarEquippedPower();
    const int required = requirement ? requirement->GetPower(UserData::GetRemotePower()) : 0;
    const int margin = power - required;
    // With rising thresholds, the last match is the hardest preset that applies. For thresholds 0,
    // 100 and 300, power 1250 against a required 1000 gives margin 250 and index 1. The comparison
    // is strict: margin 100 gives index 0, and margin 0 gives -1.
    const int difficulty = presets.FindLastIndex([&](const auto& each) { return each.DifficultThresholds < margin; });
    if (difficulty >= 0) {
        CurrentDifficultyFactor = presets[difficulty].DifficultyFactor;
        Log::Info("[Gameplay] Player's CP:{} Required CP:{} Chênh lệch:{} Hệ số độ khó:{} Kịch bản số {}", power,
                  required, margin, CurrentDifficultyFactor, difficulty);
    }

    // Replaces just the factor, after the log above; the returned index still follows the margin.
    if (GameStatic::Stage().IsNonLinear())
        CurrentDifficultyFactor =
            presets.Find([](const auto& each) { return each.DifficultThresholds == 0; }).DifficultyFactor;
    return difficulty;
}

Task<> DirectorPreprocessing::LoadData(std::string brainSetKey, std::string profileKey, int difficulty) {
    // Not awaited until the other two assets are in, so this load need not hold them up.
    const auto method = LoadBehaviourMethod();
    const auto brainSet = co_await LoadingHelper::AssetBundleLoadDataByKeyAsync<VehicleBrainCollection>(brainSetKey);
    const auto profile = co_await LoadingHelper::AssetBundleLoadDataByKeyAsync<BotBehaviourProfile>(profileKey);
    if (profileKey.empty()) Log::Error("BOT BEHAVIOUR PROFILE IS NOT LOADED - USE DEFAULT - CHECK THE CONFIG");

    _data->BotStatsAndBehaviourMethod = co_await method;
    // If no set was loaded, the one already in `_data` is resolved in its place. Likewise, a
    // missing profile leaves the present one.
    _data->BrainSet = ResolveBrainSet(brainSet ? brainSet : _data->BrainSet, difficulty);
    if (profile) _data->BotBehaviourProfile = profile;
    _isComplete = true;
}

}  // namespace race
