#include "menu/tutorial/checks/return_checks.h"

#include "data/config/tutorial_queries.h"
#include "data/records/player/player_data.h"
#include "engine/core/describe.h"
#include "menu/shared/events/bar_events.h"
#include "menu/shared/events/tutorial_events.h"
#include "menu/shared/rewards/open.h"
#include "menu/shared/tutorial_targets/tutorial_manager.h"
#include "menu/tutorial/events.h"
#include "net/store/player.h"
#include "services/cache/menu_entry.h"
#include "services/events/player_events.h"

namespace menu {
namespace {

int CashOfFirstTutorial() {
    const auto cash = ConfigData::GetTutorialRewardItems().Find([](const auto& reward) {
        return reward->RewardType == RewardType::Currency && reward->ItemId == static_cast<int>(CurrencyId::Cash);
    });
    return cash ? cash->Quantity : 0;
}

}  // namespace

DESCRIBE(CheckCarRewardTutorial);
DESCRIBE(CheckDoneTutorial);
DESCRIBE(CheckWorkShopFuseTutorial);

Task<bool> CheckCarRewardTutorial::CheckRequire() {
    co_return MenuEntry::Current().IsReturningFromFirstTutorial;
}

Task<> CheckCarRewardTutorial::ShowCar() {
    MenuEntry::Current().IsReturningFromFirstTutorial = false;
    const auto car = ConfigData::GetTutotialConfigByIndex(1)->PlayerCar;
    if (!co_await ShowPopupCarRewardLayer(car, {}, {}, ShowLayerType::PopupFullScreen)) End();
}

void CheckDoneTutorial::WhenCreated() {
    UIMainMenuEvent::WhenCreated();
    EventManager::OnHideRewardTutorial += Bind(this, &CheckDoneTutorial::TriggerEndEvent);
}

void CheckDoneTutorial::WhenDestroyed() {
    UIMainMenuEvent::WhenDestroyed();
    EventManager::OnHideRewardTutorial -= Bind(this, &CheckDoneTutorial::TriggerEndEvent);
}

Task<bool> CheckDoneTutorial::CheckRequire() {
    const auto& entry = MenuEntry::Current();
    if (entry.IsReturningFromFirstTutorial && !entry.IsSkipTutorial) {
        _quantityCashReward = CashOfFirstTutorial();
        EventManager::SetCashText.Raise(
            static_cast<float>(DataManagerStatic::PlayerData()->Cash - _quantityCashReward));
    }
    co_return entry.IsReturningFromFirstTutorial;
}

void CheckDoneTutorial::Invoke() {
    ShowPopupRewardTutorial({.ExtraCash = static_cast<float>(_quantityCashReward)});
}

void CheckWorkShopFuseTutorial::Invoke() {
    const auto tutorials = TutorialManager::Instance();
    if (tutorials && tutorials->GetTutorial(TutorialType::WorkShopTutorial))
        EventManager::OnPlayWorkShopFuseTutorial.CallIfSet();
}

}  // namespace menu
