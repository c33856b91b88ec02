#include "menu/shell/checks/entry_checks.h"

#include "engine/core/describe.h"
#include "menu/progression/open.h"
#include "menu/settings/open.h"
#include "menu/shared/events/reward_events.h"
#include "menu/shared/events/tutorial_events.h"
#include "net/store/economy/free_rewards.h"
#include "net/store/player.h"
#include "services/cache/menu_entry.h"

namespace menu {
namespace {

struct DailyGiftOffer {
    bool IsMade = false;
};

}  // namespace

DESCRIBE(ForwardingCheck);
DESCRIBE(CallCheckGarageTutorial);
DESCRIBE(CallCheckMainMenuTutorial);
DESCRIBE(CallCheckUnlockFeature);
DESCRIBE(CallEffectRewardEndGame);
DESCRIBE(CheckDailyGift);
DESCRIBE(CheckRatingUs);

CallCheckGarageTutorial::CallCheckGarageTutorial()
    : ForwardingCheck(EventManager::CallGarageTutorial, EventManager::EndGarageTutorial) {}

CallCheckMainMenuTutorial::CallCheckMainMenuTutorial()
    : ForwardingCheck(EventManager::CallMainMenuTutorial, EventManager::EndMainMenuTutorial) {}

CallCheckUnlockFeature::CallCheckUnlockFeature()
    : ForwardingCheck(EventManager::CallUnlockFeature, EventManager::EndUnlockFeature) {}

Task<bool> CallEffectRewardEndGame::CheckRequire() {
    co_return !MenuEntry::Current().Rewards.IsEmpty();
}

void CallEffectRewardEndGame::Invoke() {
    EventManager::OnTriggerEndGameRewardEffect.Raise(Bind(this, [this] { End(); }));
}

Task<bool> CheckDailyGift::CheckRequire() {
    auto& offer = Global<DailyGiftOffer>();
    if (MenuEntry::Current().IsReturningFromFirstTutorial || offer.IsMade || !DataManagerStatic::PlayerData())
        co_return false;

    const auto gift = co_await DataManagerStatic::GetDailyGiftData();
    if (!gift || !gift->data) co_return false;  // It is asked again at the next entry.
    offer.IsMade = true;
    co_return !gift->data->Claimed;
}

void CheckDailyGift::Invoke() {
    ShowDailyGiftLayer();
}

void CheckRatingUs::Invoke() {
    if (!IsShowRating()) return End();
    ShowRatingUsLayer({.OnClose = Bind(this, [this] { End(); })});
}

}  // namespace menu
