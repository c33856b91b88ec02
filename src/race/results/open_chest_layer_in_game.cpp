#include "race/results/open_chest_layer_in_game.h"

#include <utility>

#include "common/components/hierarchy.h"
#include "common/events/static_event_broker.h"
#include "data/config/campaign_queries.h"
#include "engine/core/describe.h"
#include "engine/platform/input.h"
#include "race/effects/rendering/quality.h"
#include "race/results/race_end_analytics.h"
#include "race/results/race_kind.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/analytics/value_names.h"
#include "services/cache/menu_entry.h"
#include "ui/basics/widget_tools.h"
#include "ui/layers/layer_base.h"

namespace race {
namespace {

namespace ChestTap = FirebaseManager::ValueName;

/// The matches after which the menu's tutorials lead the way.
bool IsTUT() {
    const int match = ConfigData::GetMatchNumber(GameStatic::Stage().Map, GameStatic::Stage().Level);
    return match >= 2 && match <= 4;
}

}  // namespace

DESCRIBE(OpenChestLayerInGame, FIELD(opening), FIELD(canvasGroup), FIELD(turningButton), METHOD(GoToMainMenu),
         METHOD(GoToTurning));

void OpenChestLayerInGame::WhenCreated() {
    EventManager::OpenChestInGame.Set(Bind(this, &OpenChestLayerInGame::Init));
    opening->OnLoaded += Bind(this, [this] { canvasGroup->SetAlpha(1); });
    opening->OnFlipAll += [] { RaceEndAnalytics::LogTap(ChestTap::UI_INGAME_ENDGAME_OPENC_RATE_FLIP_ALL); };
    opening->OnDone += Bind(this, &OpenChestLayerInGame::OpenChestDone);
    opening->OnClose += Bind(this, &OpenChestLayerInGame::Close);
}

void OpenChestLayerInGame::WhenDestroyed() {
    if (const auto postProcessing = PostProcessingManager::Instance()) postProcessing->RemoveLock(this);
}

void OpenChestLayerInGame::Init(Shared<ChestItem> chestItem, Shared<ChestRewardData> chestRewardData,
                                Action<> callBack) {
    _callBack = std::move(callBack);
    // Unseen while it loads, but already in the way of the results beneath.
    TUtilitis::SetActive(canvasGroup, true);
    canvasGroup->SetAlpha(0);
    Helper::SetActive(turningButton, false);
    if (const auto postProcessing = PostProcessingManager::Instance()) postProcessing->AddLock(this);

    opening->checkDoubleClick = true;
    opening->Begin(chestItem, chestRewardData ? *chestRewardData : ChestRewardData());
    opening->SetSkipOffered(chestItem->ChestId != TutorialChestId);
}

void OpenChestLayerInGame::OpenChestDone() const {
    Helper::SetActive(turningButton, !RaceKind::IsPvP() && !IsTUT());
}

void OpenChestLayerInGame::Close() {
    if (Input::PointerCount() > 1) return;  // The screen stays, for a tap with one finger.

    TUtilitis::SetActive(canvasGroup, false);
    RaceEndAnalytics::LogTap(ChestTap::UI_INGAME_ENDGAME_OPEN_CRATE_HOME);
    opening->checkDoubleClick = false;
    opening->Leave();
    std::exchange(_callBack, {})();
}

void OpenChestLayerInGame::GoToMainMenu() {
    Close();
}

void OpenChestLayerInGame::GoToTurning() {
    RaceEndAnalytics::LogTap(ChestTap::UI_INGAME_ENDGAME_OPEN_CRATE_TURNING);
    MenuEntry::Current().SetLayerToShowOnExit(OutGameLayer::GarageLayer);
    MenuEntry::Current().Rewards.Clear();
    opening->Leave();

    const auto car = Player::CurrentCar();
    Broker().OnReturnMainMenu.Raise(car && car->FinishedRace());
}

}  // namespace race
