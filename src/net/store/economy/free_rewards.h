#pragma once

#include "data/records/enums/economy_enums.h"
#include "data/records/quest/daily_gift.h"
#include "data/records/quest/routine_trigger.h"
#include "data/records/shop/ad_rewards.h"
#include "data/records/telemetry/reports.h"
#include "net/http/api_call.h"

namespace net::DataManagerStatic {

// The daily gift, free gold, and currency for ads. The store keeps the count; the reward popup grants what is won.

using DailyGiftCall = ApiCall<Shared<GetDailyGiftResponseData>>;

/// Today's number, by the server's clock.
int DayOfGift();
/// Asked for once a day.
DailyGiftCall GetDailyGiftData();
void SetDailyGiftResponseOverride(Shared<GetDailyGiftResponseData> gift);
DailyGiftCall ClaimDailyGift();

/// Whether the gold that needs no ad is ready.
bool HasFreeGold();
/// Claims that, or else the gold for an ad.
ApiCall<Shared<GetFreeGoldResponseData>> GetFreeGold();

/// The day's counters of the offers of gold and cash for an ad. Never absent.
Task<Shared<GetRoutineTriggerAllResponse>> LoadRoutineTriggerDataAsync(bool isReset);
Shared<RoutineTriggerData> MoreCurrencyGoldTrigger();
Shared<RoutineTriggerData> MoreCurrencyCashTrigger();
ApiCall<> UpdateMoreCurrencyByAds(Shared<GetMoreCurrencyRequestData> request);

/// All the ads that the player has been shown; -1 without the profile.
int AdImpressionCount();
/// Reports one to the server.
ApiCall<Shared<LogAdRequestData>> UpdateAdsCounter(Shared<LogAdRequestData> adsData);

}  // namespace net::DataManagerStatic
