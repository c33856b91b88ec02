#include "net/store/changes.h"

#include "common/loops/time_manager.h"
#include "data/records/quest/collection.h"
#include "net/store/account/account.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "net/store/operation.h"
#include "net/store/progress/collection.h"
#include "net/store/progress/quests.h"
#include "net/store/state.h"
#include "services/analytics/tracking.h"
#include "services/events/player_events.h"

namespace net::DataManagerStatic {

void Announce(const Rules::Change::Payment& payment, const String& action, bool waits) {
    const auto& [currency, amount, balance, item, quantity] = payment;
    if (amount == 0) return;

    Tell(EventManager::OnChangeOf(currency), amount, balance, waits);
    TimeManager::ExecuteOnMainThread([=, name = EnumName(currency), rest = static_cast<int>(balance)] {
        if (amount > 0) {
            FirebaseManager::LogIncome(name, rest, amount, action, item, false);
        } else {
            FirebaseManager::LogOutCome(name, rest, -amount, quantity, action, item);
        }
    });
}

void Announce(const Rules::Change& change, const String& action) {
    for (const auto& payment : change.Payments) Announce(payment, action, payment.Amount > 0);
    CarsHaveChanged(change.NewCars, change.GoneCars);
    AccessoriesHaveChanged(change.NewAccessories, change.GoneAccessories);
    for (const auto& counted : change.Counted) UpdateQuestResponseData(counted);
}

Task<> CatchUpWithServer() {
    if (!co_await GetPlayerDataAndOverride()) co_return;

    UpdateCarCollection(CarDataOwnerList());
    UpdateAccessoryCollection(AccessoryDataOwnerList());
    UpdateListAccessoryData();
    UpdateLocalUserData();
    Account()._getQuestsResponse = nullptr;
    co_await GetQuestData();
    Tell(EventManager::SetGoldText, static_cast<float>(CurrentGold()));
    Tell(EventManager::SetCashText, static_cast<float>(CurrentCash()));
}

}  // namespace net::DataManagerStatic
