/*
 * Checks the small rules that the economy records carry themselves: prices, claim limits, expiry,
 * copying, empty slots and effect draws. The tests are independent of each other. The claim test
 * passes its times in, while the market test works from the current clock.
 */
#include <set>

#include <gtest/gtest.h>

#include "data/records/cars/car_data.h"
#include "data/records/chests/battle_chest.h"
#include "data/records/chests/chest_reward.h"
#include "data/records/combat/effect_datas.h"
#include "data/records/market/market_listing.h"
#include "data/records/quest/routine_trigger.h"
#include "data/records/rewards/reward_claims.h"
#include "data/records/shop/ad_rewards.h"
#include "data/records/shop/shop_cash.h"
#include "engine/math/random.h"

namespace data {
namespace {

TEST(ShopCashItemRecord, TheDiscountRoundsDown) {
    const auto priceOf = [](int gold, float sale) {
        return ShopCashItem{.Price = New<Price>({.Gold = gold}), .SalePercent = sale}.GetPrice();
    };
    // 150 less 33.5 percent is 99.75, which becomes 99.
    EXPECT_EQ(priceOf(150, 33.5f), 99);
    EXPECT_EQ(priceOf(150, 0), 150);
    EXPECT_EQ(priceOf(0, 10), 0);
}

TEST(MoreCurrencyDailyDataRecord, ClaimsAreLimitedByCooldownAndCountUntilMidnight) {
    const MoreCurrencyDailyData offer{.GetAmount = 3, .Cooldown = 30};
    const DateTime last(2025, 6, 1, 22, 0);
    const DateTime late(2025, 6, 1, 23, 50);
    struct Case {
        DateTime Last;
        int Claims;
        int MinutesLater;
        int Expected;  // 0: refused.
    };
    // The cooldown's last minute counts, so 30 minutes suffice and 29 don't. Three claims exhaust
    // the day even after 90 minutes. From 23:50, 11 minutes cross midnight, which restarts the
    // count without waiting for the cooldown. The last row lands on the same day and month a year
    // later, so comparing those alone would wrongly refuse it.
    for (const auto& row :
         {Case{last, 1, 29, 0}, {last, 1, 30, 2}, {last, 3, 90, 0}, {late, 3, 11, 1}, {last, 3, 365 * 1440, 1}}) {
        const auto stored = New<RoutineTriggerData>({.LastTrigger = row.Last, .Amount = row.Claims});
        const auto claim = offer.Trigger(stored, row.Last.AddMinutes(row.MinutesLater));
        EXPECT_EQ(claim ? claim->Amount : 0, row.Expected) << row.MinutesLater;
    }
    // Without a stored claim, this is the first.
    EXPECT_EQ(offer.Trigger(nullptr, last)->Amount, 1);
}

TEST(MarketSellDataRecord, ExpiresAfterItsHours) {
    const auto listed = [](int minutesAgo) {
        return MarketSellData{.SellTime = DateTime::UtcNow().AddMinutes(-minutesAgo), .ListingDuration = 12};
    };
    EXPECT_FALSE(listed(11 * 60).IsExpired());
    // The extra minute keeps the check clear of the exact limit, since the clock moves on between
    // the two readings.
    EXPECT_TRUE(listed(12 * 60 + 1).IsExpired());
}

TEST(ChestRecords, ACopiedRewardReplacesEveryMember) {
    const auto source = New<ChestReward>({.CarBlueprint = New<CarBlueprint>({101, 5})});
    ChestReward copy{.CarData = New<CarData>()};
    copy.CLone(source);
    // A member that is null in the source clears the copy's own, so nothing of the old reward
    // remains.
    EXPECT_FALSE(copy.CarData);
    EXPECT_TRUE(copy.AccessoryDatas.IsNull());
    // The blueprint is copied as a separate object, not shared.
    EXPECT_NE(copy.CarBlueprint, source->CarBlueprint);
    EXPECT_EQ(copy.CarBlueprint->FragmentAmount, 5);
}

TEST(ChestRecords, ASlotIsEmptyUntilItHasAStateOrAChest) {
    // The slot exists here: its default values are enough to make it count as null.
    EXPECT_TRUE(TorvicExtensions::IsNull(New<BattleChestItem>()));
    EXPECT_FALSE(TorvicExtensions::IsNull(New<BattleChestItem>({.ChestId = "7"})));
    EXPECT_FALSE(TorvicExtensions::IsNull(New<BattleChestItem>({.State = BattleChestState::Locked})));
}

TEST(ClaimRewardsRecord, CarriesRewardsForABattleChestAndQuantitiesOtherwise) {
    const List<Shared<RewardItem>> rewards = {New<RewardItem>({.Quantity = 4}), New<RewardItem>({.Quantity = 9})};
    const auto plain = ClaimRewardsResponseData::FromRewards(rewards, false);
    EXPECT_EQ(plain->quantityReward, (List<int>{4, 9}));
    // The two forms exclude each other: without a battle chest the reward list stays null.
    EXPECT_TRUE(plain->rewardItems.IsNull());
    EXPECT_EQ(ClaimRewardsResponseData::FromRewards(rewards, true)->rewardItems, rewards);
}

TEST(EffectDatasRecord, DrawsByColumnOrEvenlyWithoutWeights) {
    using enum EffectType;
    // A type's weights are indexed by column, and a type may have fewer columns than another or,
    // like Spike, no item at all.
    const EffectDatas effects{
        .EffectItems = {New<EffectItem>({Blink}), New<EffectItem>({Shield}), New<EffectItem>({Rocket})},
        .Rates = {{Blink, {0}}, {Shield, {5}}, {Rocket, {5}}, {Spike, {0, 1}}},
    };
    // A fixed seed makes the draws repeatable, and a hundred of them are ample for each possible
    // type to turn up.
    Random::Seed(1);
    const auto drawn = [&](int column) {
        std::set<EffectType> types;
        for (int draw = 0; draw < 100; ++draw) types.insert(effects.GetCurrentEffect(column)->EffectType);
        return types;
    };
    // Blink has weight 0 in this column, so it must not appear.
    EXPECT_EQ(drawn(0), (std::set{Shield, Rocket}));
    // No type has a column 7, so all the items are drawn evenly, Blink included.
    EXPECT_EQ(drawn(7), (std::set{Blink, Shield, Rocket}));
    // Spike holds the whole weight of column 1 but has no item, so the result is null.
    EXPECT_FALSE(effects.GetCurrentEffect(1));
}

}  // namespace
}  // namespace data
