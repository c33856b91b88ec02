#pragma once

#include <utility>

#include "data/records/enums/economy_enums.h"
#include "data/records/quest/collection.h"
#include "data/records/shop/shop_cash.h"
#include "data/records/values/price.h"
#include "data/records/values/reward_item.h"
#include "net/http/api_call.h"

namespace net::DataManagerStatic {

// `action` is the route that has caused a change, and `actionId` what was bought or earned; both go to analytics.

// The names are "Gold", "Cash" and "ShowroomMoney". The event goes out a frame later, with the balance as it is now.
void LogEarnVirtualCurrency(const String& currencyName, int amount, const String& action, const String& actionId,
                            bool watchAds);
void LogSpendVirtualCurrency(const String& currencyName, int value, const String& action, const String& actionId,
                             int quantity);

/// Buys a pack of cash for gold. The caller grants the reply's cash. An unknown pack gives the code 0.
ApiCall<Shared<UpdateCashResponseData>> UpdateCash(int cashId);
/// Takes the player to the level that is due. The caller gives its rewards.
ApiCall<> UpLevelAndClaimReward(bool isX2Reward);
/// Whether the server has answered, and the experience that it holds.
Task<std::pair<bool, int>> GetCurrentExpFromServer();

}  // namespace net::DataManagerStatic
