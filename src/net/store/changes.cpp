/*
 * Passes on what has changed in the player, and brings the device back in line with the server
 * when its copy may be out of date. A change made by a rule goes through Announce, which feeds
 * counters, garage, collection, missions and analytics. A whole new player record goes through
 * CatchUpWithServer instead, which compares it with the old one and then reloads the data around
 * it. The IsIncomplete flag of the account links the two calls NoteIncomplete and
 * CatchUpWithServer: one raises it, the other clears it.
 */
#include "net/store/changes.h"

#include "common/loops/time_manager.h"
#include "data/records/quest/collection.h"
#include "data/rules/economy/currencies.h"
#include "net/store/account/account.h"
#include "net/store/account/lost_changes.h"
#include "net/store/economy/free_rewards.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "net/store/operation.h"
#include "net/store/progress/collection.h"
#include "net/store/progress/quests.h"
#include "net/store/social/profile.h"
#include "net/store/social/showroom.h"
#include "net/store/state.h"
#include "services/analytics/tracking.h"
#include "services/events/player_events.h"
#include "services/events/store_events.h"

namespace net::DataManagerStatic {
namespace {

void TellOfDifferences(const data::PlayerData& before, const data::PlayerData& now) {
    for (const auto& currency : Rules::Currencies) {
        const auto balance = currency.BalanceOf(now);
        // A balance that went from 650 to 500 gives -150, told together with the new 500.
        const int change = static_cast<int>(balance - currency.BalanceOf(before));
        // Otherwise a counter would forget what is still to fly to it.
        if (change != 0) Tell(EventManager::OnChangeOf(currency.Id), change, balance, false);
    }
    Tell(EventManager::OnExpChange);
    if (now.NickName != before.NickName)
        Tell(EventManager::OnChangeNickNameSuccessLocal, before.NickName, now.NickName);
    if (now.AvatarId != before.AvatarId) Tell(EventManager::OnAvatarChange, now.AvatarId);
    if (now.BorderId != before.BorderId) Tell(EventManager::OnBorderChange, now.BorderId);
    if (now.RegionID != before.RegionID) Tell(EventManager::OnRegionChange, now.RegionID);
}

}  // namespace

void Announce(const Rules::Change::Payment& payment, const String& action, bool waits) {
    const auto& [currency, amount, balance, item, quantity] = payment;
    if (amount == 0) return;

    Tell(EventManager::OnChangeOf(currency), amount, balance, waits);
    // The lambda copies what it needs, because it may run after the payment and the action passed
    // by reference are gone.
    TimeManager::ExecuteOnMainThread([=, name = EnumName(currency), rest = static_cast<int>(balance)] {
        if (amount > 0) {
            FirebaseManager::LogIncome(name, rest, amount, action, item, false);
        } else {
            // Spending is logged as a positive number: an amount of -30 is reported as 30.
            FirebaseManager::LogOutCome(name, rest, -amount, quantity, action, item);
        }
    });
}

void Announce(const Rules::Change& change, const String& action) {
    // Gains wait for the flying reward, while spending shows on the counter at once.
    for (const auto& payment : change.Payments) Announce(payment, action, payment.Amount > 0);
    CarsHaveChanged(change.NewCars, change.GoneCars);
    AccessoriesHaveChanged(change.NewAccessories, change.GoneAccessories);
    for (const auto& counted : change.Counted) UpdateQuestResponseData(counted);
}

void NoteIncomplete(bool isInDoubt) {
    Account().IsIncomplete = true;
    if (isInDoubt) ApiManager::TappedCalls::NoteLostChange();
}

Task<> CatchUpWithServer() {
    const auto before = PlayerData();
    // Remembered before the flag is cleared, because the screens must be told after an incomplete
    // state even if the player is the same.
    const bool wasIncomplete = Account().IsIncomplete;
    if (!co_await TakeOverPlayer()) co_return;

    // Cleared only once the player has come, so a failed attempt leaves the flag up. Clearing it
    // before the loads below also keeps a note made during them for the next run.
    Account().IsIncomplete = false;
    if (PlayerData() != before) TellOfDifferences(*before, *PlayerData());  // The rest may take a while.
    UpdateListAccessoryData();
    UpdateLocalUserData();
    // Both are reset ahead of the loads and not after them, so that nothing the loads store is
    // wiped.
    Account().GetOtherUserDataResponseData = nullptr;
    Account().IsCollectionFromServer = false;
    co_await GetOtherPlayerData();
    co_await LoadCollectionDataAsync();
    co_await LoadRoutineTriggerDataAsync(true);
    co_await ReloadShowRoomData();
    if (PlayerData() == before && !wasIncomplete) co_return;  // Nothing has changed.

    // A race or the garage's tutorial has begun meanwhile, and must keep what it shows.
    if (LostChanges::IsPlayerKept()) co_return NoteIncomplete(false);
    Tell(EventManager::OnBattleChestItemsChangeStatusLocalSuccess);
    Tell(EventManager::UpdateLocalDataDone);
}

}  // namespace net::DataManagerStatic
