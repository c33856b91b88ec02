/*
 * Answers questions about the shop, energy, name changes, ad offers and the player market, reading
 * straight from the configuration root. Queries that go through `Root` throw without a
 * configuration unless they catch the error themselves, while those that go through `Section`
 * treat it as an absent record. Records and lists found in the configuration are handed out
 * without copying, so callers should only read them.
 */
#include "data/config/shop_queries.h"

#include <algorithm>
#include <cstdlib>

#include "data/config/query_tools.h"
#include "data/records/player/other_config.h"
#include "data/records/quest/reward_mapping.h"

namespace data::ConfigData {

namespace {

List<Shared<ShopCashItem>> PacksOfTab(ShopCashTabType type) {
    try {
        // A missing tab is not tested for: following the null record throws, and the handler turns
        // that into a logged error and an empty list.
        return FirstWith(GetShopCashLayout(), &ShopCashTab::Type, type)->ShopCashItems;
    } catch (const Error& error) {
        Log::Error("{}", error.what());
        return List<Shared<ShopCashItem>>::New();
    }
}

List<Shared<RewardMappingItem>> IconsOfCurrency(int currency) {
    // The currency arrives as a plain number, hence the casts. A currency without icons returns
    // null before the root is touched.
    switch (currency) {
        case static_cast<int>(CurrencyId::Gold): return Root().RewardMapping->GoldRewardMapping;
        case static_cast<int>(CurrencyId::Cash): return Root().RewardMapping->CashRewardMapping;
        case static_cast<int>(CurrencyId::ShowroomMoney): return Root().RewardMapping->ShowroomMoneyRewardMapping;
        default: return nullptr;
    }
}

Shared<MarketUnlockRequest> MarketRequirement(Shared<MarketUnlockRequest> MarketConfig::* side, std::string_view name,
                                              int defaultLevel) {
    const auto complaint = fmt::format("Design chưa config carConfig.MarketConfig.{}", name);
    try {
        // A missing market configuration throws here and ends in the handler, where the default
        // level is not used. If only this requirement is absent, the code below logs a warning and
        // applies the default.
        if (auto configured = (*Root().MarketConfig).*side) return configured;

        Log::Warning("{}", complaint);
        return New<MarketUnlockRequest>({.Level = defaultLevel});
    } catch (const Error& error) {
        Log::Info("{}", complaint);
        Log::Error("{}", error.what());
        return New<MarketUnlockRequest>();
    }
}

}  // namespace

float GetPrice(const Shared<Price>& price) {
    // The order of this list is the priority, and amounts of 0 or less are skipped. Cash 0, gold
    // 500 and ads 2 give 500. The result does not say which currency it is in.
    for (const int amount : {price->Cash, price->Gold, price->Ads}) {
        if (amount > 0) return static_cast<float>(amount);
    }
    return 0;
}

List<Shared<ShopCashTab>> GetShopCashLayout() {
    return Root().ShopCashLayout;
}
List<Shared<ShopCashItem>> GetGoldPackShop() {
    return PacksOfTab(ShopCashTabType::GOLD);
}
List<Shared<ShopCashItem>> GetCashPackShop() {
    return PacksOfTab(ShopCashTabType::CASH);
}

Shared<ShopCashItem> GetShopCashItemById(int id) {
    for (const auto& tab : Section(&CarConfig::ShopCashLayout)) {
        // Tabs are searched in order, so if two of them share an id, the earlier tab's item is
        // returned.
        if (auto item = FirstWith(tab->ShopCashItems, &ShopCashItem::Id, id)) return item;
    }
    return nullptr;
}

int GetMaxEnergy() {
    return Root().Others->MaxEnergy;
}
int GetEnergyRecoveryTime(int recoverTimeRemoteConfig) {
    return recoverTimeRemoteConfig > 0 ? recoverTimeRemoteConfig : Root().Others->EnergyRecoverTime;
}

Shared<Price> GetEnergyPrice() {
    try {
        // A price that is merely absent falls through to the empty one without a log entry; only a
        // failure on the way is logged.
        if (auto price = Root().Others->Price10Energy) return price;
    } catch (const Error& error) {
        Log::Error("{}", error.what());
    }
    return New<Price>();
}

int GetTimeDecreaseEnergyOnPlay() {
    return Root().Others->TimeDecreaseEnergy;
}

List<Shared<Price>> GetChangeNamePrice() {
    return Root().ChangeNickNamePrice;
}

Shared<Price> GetChangeNickNamePrice(int timeChange) {
    try {
        const auto prices = GetChangeNamePrice();
        // With three prices, a fifth change still reads index 2. An empty list gives index -1,
        // which fails and returns null.
        return prices[std::min(timeChange, prices.Count() - 1)];
    } catch (const Error& error) {
        Log::Error("{}", error.what());
        return nullptr;
    }
}

Shared<AdMobConfig> GetAdMobConfig() {
    return Root().AdMobConfig;
}
int GetTotalClaimRewardFreeGoldByAds() {
    return GetAdMobConfig()->RewardFreeGold->Amount;
}
float GetTimeCountDownFreeGoldNoAds() {
    return GetAdMobConfig()->RewardFreeGoldNoAd->IntervalReceiveHour;
}

Shared<MoreCurrencyDailyData> GetMoreCurrencyDailyData(CurrencyId currencyId) {
    // `Section` and `MemberOf` keep this from throwing when the configuration or the offers are
    // absent.
    const auto offers = Section(&CarConfig::MoreCurrencyDailyByAds);
    switch (currencyId) {
        case CurrencyId::Gold: return MemberOf(offers, &MoreCurrencyDailyByAds::DailyGold);
        case CurrencyId::Cash: return MemberOf(offers, &MoreCurrencyDailyByAds::DailyCash);
        default: return nullptr;
    }
}

String GetPathRewardIconByRewardAmount(int amount, int rewardID) {
    // Widening to 64 bits keeps the difference from overflowing when the two values are far apart.
    const auto distance = [&](const auto& icon) { return std::abs(std::int64_t{icon->Price} - amount); };
    // Sorting by distance puts the nearest icon first: for an amount of 250, icons at 100 and 500
    // are 150 and 250 away, so the one at 100 is chosen. With no icons the path is absent.
    return MemberOf(IconsOfCurrency(rewardID).OrderBy(distance).FirstOrDefault(), &RewardMappingItem::Path);
}

List<Shared<MarketSlot>> GetMarketSlotsConfig() {
    return Root().MarketConfig->SlotData;
}
std::pair<int, int> GetMarketListingFees() {
    return {Root().MarketConfig->DepositFeePercent, Root().MarketConfig->ListingFeePercent};
}
Shared<MarketUnlockRequest> GetRequestUnlockPurchase() {
    // The name is used only in the log messages, so it must be kept in step with the member by
    // hand.
    return MarketRequirement(&MarketConfig::RequestUnlockPurchase, "RequestUnlockPurchase", 10);
}
Shared<MarketUnlockRequest> GetRequestUnlockSell() {
    return MarketRequirement(&MarketConfig::RequestUnlockSell, "RequestUnlockSell", 12);
}

}  // namespace data::ConfigData
