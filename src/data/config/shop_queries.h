#pragma once

#include <utility>

#include "data/records/enums/economy_enums.h"
#include "data/records/market/market_config.h"
#include "data/records/shop/ad_rewards.h"
#include "data/records/shop/shop_cash.h"
#include "data/records/values/price.h"

namespace data::ConfigData {

/// Cash if there is any, else gold, else ads: the reverse of the order of `Price::GetPrice`.
float GetPrice(const Shared<Price>& price);

List<Shared<ShopCashTab>> GetShopCashLayout();
// Without its tab, each logs an error and is empty.
List<Shared<ShopCashItem>> GetGoldPackShop();
List<Shared<ShopCashItem>> GetCashPackShop();
/// Absent also without a configuration.
Shared<ShopCashItem> GetShopCashItemById(int id);

int GetMaxEnergy();
/// Seconds for one point; a positive remote value wins.
int GetEnergyRecoveryTime(int recoverTimeRemoteConfig);
/// Of a refill. Falls back to a price of nothing.
Shared<Price> GetEnergyPrice();
int GetTimeDecreaseEnergyOnPlay();

List<Shared<Price>> GetChangeNamePrice();
/// The price after `timeChange` earlier changes; the last one repeats. Absent on failure.
Shared<Price> GetChangeNickNamePrice(int timeChange);

Shared<AdMobConfig> GetAdMobConfig();
int GetTotalClaimRewardFreeGoldByAds();
/// In hours.
float GetTimeCountDownFreeGoldNoAds();
/// Absent unless the currency is gold or cash and has an offer.
Shared<MoreCurrencyDailyData> GetMoreCurrencyDailyData(CurrencyId currencyId);

/// The icon whose amount is nearest; null for a currency that has none.
String GetPathRewardIconByRewardAmount(int amount, int rewardID);

List<Shared<MarketSlot>> GetMarketSlotsConfig();
/// The deposit and the listing fee, in percent.
std::pair<int, int> GetMarketListingFees();
/// Level 10 unless another is configured; level 0 without a market configuration.
Shared<MarketUnlockRequest> GetRequestUnlockPurchase();
/// Level 12 unless another is configured; level 0 without a market configuration.
Shared<MarketUnlockRequest> GetRequestUnlockSell();

}  // namespace data::ConfigData
