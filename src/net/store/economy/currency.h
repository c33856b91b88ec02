#pragma once

#include <utility>

#include "data/records/enums/economy_enums.h"
#include "data/records/quest/collection.h"
#include "data/records/shop/shop_cash.h"
#include "data/records/values/price.h"
#include "data/records/values/reward_item.h"
#include "net/http/api_call.h"

namespace net::DataManagerStatic {

// Balances and experience. Unless they call the server, these do not save, and do nothing without a player.
// `action` is the route that caused a change and `actionId` what was bought or earned; both go to analytics.

/// Pays the price with a `sign` of 1 and receives it with -1, cash before gold. A balance may go below zero.
void UpdateCurrency(const Shared<Price>& price, const String& action, const String& actionId, int amount = 1,
                    int sign = 1, bool waitEffectUpdateText = false);
/// Receives the price, for the counters to show after the flying reward.
void ReceiveCurrency(const Shared<Price>& price, const String& action, const String& actionId);
/// Adds a currency reward without any event.
void UpdateCurrency(const Shared<RewardItem>& reward);
void UpdateShowroomCurrency(int price, const String& action, const String& actionId, int amount);

// The names are "Gold", "Cash" and "ShowroomMoney". The event goes out a frame later, with the balance as it is now.
void LogEarnVirtualCurrency(const String& currencyName, int amount, const String& action, const String& actionId,
                            bool watchAds);
void LogSpendVirtualCurrency(const String& currencyName, int value, const String& action, const String& actionId,
                             int quantity);

// These leave the level as it is: the level-up screen raises it.
void UpdateExp(int exp);
/// Grants the experience up to the level in `Quantity`, or that of its last ten levels to a player who is there.
void UpdateLevel(const Shared<RewardItem>& reward);

/// Buys a pack of cash for gold. The caller grants the reply's cash. An unknown pack gives the code 0.
ApiCall<Shared<UpdateCashResponseData>> UpdateCash(int cashId);
/// Takes the player to the level that is due. The caller gives its rewards.
ApiCall<> UpLevelAndClaimReward(bool isX2Reward);
/// Whether the server has answered, and the experience that it holds.
Task<std::pair<bool, int>> GetCurrentExpFromServer();

}  // namespace net::DataManagerStatic
