/*
 * Puts a tag with name, region picture and place above the other cars of a PvP race. WhenStarted
 * makes one tag per listed car through AddPlayerNameUi, and LateInFrame then moves the tags,
 * rewrites their places and arranges them together. Opacity comes from distance through
 * SetInRange, until the car's finish event sets a flag that keeps SetAlpha at 0.
 */
#include "race/hud/standings/player_name_ui.h"

#include <algorithm>
#include <string>

#include "common/loading/loading_helper.h"
#include "data/records/matchmaking/net_vehicle_info.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/render/camera.h"
#include "engine/scene/instantiate.h"
#include "race/blackboard/game_world.h"
#include "race/session/game_manager_blackboard.h"
#include "race/session/leader_board_controller.h"
#include "race/vehicle/base_car_controller.h"
#include "services/race/game_static.h"
#include "ui/icons/assets_manager.h"

namespace race {

DESCRIBE(PlayerNameUi, FIELD(_playerNameText), FIELD(_playerRankText), FIELD(_canvasGroup), FIELD(_playerRegionImage));
DESCRIBE(PlayerNameUiController, FIELD(_tagTemplate));

namespace {

constexpr int NoRegion = 1;
constexpr float NameTagHeight = 0.45f;

}  // namespace

// A missing car or member is logged but does not stop the setup: without a profile the tag reads
// "unknown" and takes region 1, as it does for a region id of 0.
void PlayerNameUi::Init(Weak<BaseCarController> targetCar, const Shared<ILobbyMember>& member) {
    TargetCar = targetCar;
    if (targetCar) {
        // EndRace sets a flag and no more, so the tag disappears at the next SetAlpha.
        targetCar->OnFinish.AddListener(Bind(this, &PlayerNameUi::EndRace), 0);
    } else {
        Log::Error("PlayerNameUi: targetCar is null");
    }
    if (!member) Log::Error("PlayerNameUi: member is null");

    const auto profile = member && member->Data ? member->Data->ProfileData : nullptr;
    const std::string name = profile && !profile->Name.IsNull() ? profile->Name.Str() : "unknown";
    const int region = profile && profile->RegionId != 0 ? profile->RegionId : NoRegion;
    LoadingHelper::LoadSpriteAsync(_playerRegionImage, AssetsManager::GetSpriteRegionPathById(region));
    _playerNameText->SetText(ShortCarName(name));
    SetName("PlayerNameUi_" + name);
}

void PlayerNameUi::RankText(int rank) {
    _playerRankText->SetText(std::to_string(rank + 1));
}

void PlayerNameUi::SetInRange(bool isInRange) {
    // The maximum comes first, so the result is 0 at the maximum distance, 1 at the minimum and
    // 0.5 halfway between.
    SetAlpha(isInRange ? Math::InverseLerp(MAX_RANGE_DISTANCE, MIN_RANGE_DISTANCE, Deep) : 0);
}

void PlayerNameUiController::AddPlayerNameUi(Weak<BaseCarController> targetCar) {
    const auto isItsTag = [&](const auto& tag) { return tag->TargetCar == targetCar; };
    // Asking twice for the same car adds no second tag. The car must not be null, since it is read
    // here before Init can check it.
    if (targetCar->IsPlayerCar || std::ranges::any_of(_playerNameUis, isItsTag)) return;

    // The cars are listed in the order of their network ids.
    const int networkId = GameWorldBlackboard::GetStoredVehicleList().IndexOf(targetCar);
    const auto members = GameStatic::Race().LobbyMembers;  // The room itself may have changed since the start.
    _playerNameUis.push_back(Instantiate(_tagTemplate, GetObject()));
    _playerNameUis.back()->Init(targetCar, members.HasIndex(networkId) ? members[networkId] : nullptr);
}

void PlayerNameUiController::WhenStarted() {
    if (GameStatic::Network() != GameMode::PvP) return;

    for (const auto& car : GameWorldBlackboard::GetVehicleList()) AddPlayerNameUi(car);
}

void PlayerNameUiController::LateInFrame() {
    if (_playerNameUis.empty()) return;
    const auto camera = Camera::Main();
    const auto board = GameManagerBlackboard::GetLeaderBoard();
    // Without a camera or a board the tags stay as the last frame left them.
    if (!camera || !board) return;

    for (const auto& tag : _playerNameUis) {
        tag->Follow(*camera, NameTagHeight);
        tag->RankText(board->GetRank(tag->TargetCar));
    }
    CarOverlay::Arrange(_playerNameUis, SCALE_RATIO);
}

}  // namespace race
