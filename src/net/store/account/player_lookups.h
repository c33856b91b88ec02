#pragma once

#include "data/display/profile_views.h"
#include "data/records/chests/battle_chest.h"
#include "data/records/market/market_listing.h"
#include "engine/tasks/task.h"
#include "net/store/garage/accessories.h"

// What several screens work out from the player's state.
namespace data::QuorUtils {

/// Absent until the account has been loaded.
Shared<PlayerData> GetPlayerData();
String GetPlayerDescription();

/// The store's own list.
List<Shared<CarData>> GetCarDataOwnedList();
using net::DataManagerStatic::GetListAccessoryEquipOnCar;
/// The design id of each owned car; null while the player's list is.
List<int> GetCarIntOwnedList();

PlayerDecorateData GetPlayerProfileDecorateData();
/// Without the cars and the counts of races, which the screen takes from the store.
Shared<UserProfileData> GetPlayerProfileData();
/// Asks the server; empty unless that succeeds.
Task<String> GetAccountNickName(String accountId);

/// A blank record when the player has not been loaded.
Shared<BattleChestInfo> GetPlayerBattleChestInfo();
/// The player's slots; null when there are none to be had.
List<Shared<BattleChestItem>> GetAllBattleChestItems();
Shared<BattleChestItem> GetBattleChestItemFromIndex(int index);

/// The sales whose gold the player has not collected, as the server has them. Null when it does not answer.
Task<List<Shared<MarketBillData>>> GetMyUnclaimedBills();

}  // namespace data::QuorUtils
