#include <set>

#include <gtest/gtest.h>

#include "data/config/accessory_queries.h"
#include "data/config/chest_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/cars/car_data.h"
#include "data/rules/chests/battle_chest_price.h"
#include "data/rules/chests/chest_odds.h"
#include "data/rules/chests/chest_opening.h"
#include "data/rules/chests/drawn_rewards.h"
#include "data/rules/player/belongings.h"
#include "data/rules/player/new_account.h"
#include "engine/json/json_convert.h"
#include "engine/math/random.h"
#include "tests/support/game/sample_design.h"

namespace data::Rules {
namespace {

class ChestRulesTest : public test::GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        Random::Seed(7);
        Player = MakeNewAccount("me", DateTime::UtcNow());
    }

    Shared<ChestReward> Open(const String& id) {
        const OpenChestRequestData request{.ChestAmount = 1, .ChestId = id};
        const auto drawn = GenerateChestRewards(*Player, request, "");
        return RecordChestOpening(*Player, request, drawn, DateTime::UtcNow())->ChestReward.First();
    }

    Shared<PlayerData> Player;
};

constexpr int Draws = 10'000;

/// How often each thing came up, in percent.
template <class Key>
class Tally {
public:
    void Add(const Key& key) {
        ++_counts.GetOrAdd(key);
        ++_sum;
    }
    void ExpectLike(const Dictionary<Key, float>& shown) const {
        constexpr float tolerance = 3;
        for (const auto& [key, percent] : shown)
            EXPECT_NEAR(100.0f * static_cast<float>(_counts.GetOrDefault(key)) / static_cast<float>(_sum), percent,
                        _sum < Draws / 2 ? 3 * tolerance : tolerance);
        for (const auto& [key, count] : _counts) EXPECT_TRUE(shown.ContainsKey(key));
    }

private:
    Dictionary<Key, int> _counts;
    int _sum = 0;
};

TEST_F(ChestRulesTest, ChestsGiveWhatTheirContentsSayAsOftenAsTheySay) {
    for (const String id : {"1001", "1002", "2001", "2002", "4004", "6", "7", "3101", "3104"}) {
        SCOPED_TRACE(id.Str());
        const auto chest = ConfigData::GetChestItemById(id);
        const auto& tables = *chest->GachaConfig;
        chest->RequiredAttemptsForHighestQuality = chest->RequiredAttemptsForSpecialReward = 0;

        float cars = 0;
        float parts = 0;
        float blueprints = 0;
        Tally<int> carIds;
        Tally<Quality> carQualities;
        Tally<Quality> partQualities;
        for (const auto& reward : GenerateChestRewards(*Player, {.ChestAmount = Draws, .ChestId = id}, "")) {
            if (const auto car = reward->CarData) {
                ++cars;
                carIds.Add(car->Id);
                carQualities.Add(car->Quality);
            }
            if (!reward->AccessoryDatas.IsEmpty()) {
                ++parts;
                partQualities.Add(ConfigData::GetAccessoryById(reward->AccessoryDatas.First()->itemId)->Quality);
            }
            if (reward->CarBlueprint) ++blueprints;
        }

        const auto odds = OddsOfKinds(tables);
        EXPECT_NEAR(cars * 100 / Draws, odds.Car, 2);
        EXPECT_NEAR(parts * 100 / Draws, odds.Accessory, 2);
        EXPECT_NEAR(blueprints * 100 / Draws, odds.Blueprint, 2);
        const auto& ofBanner = tables.CarUnlockRateByMapForSpecialReward;
        if (cars > 0) {
            carIds.ExpectLike(InPercent((ofBanner.IsEmpty() ? tables.CarUnlockRateByMap : ofBanner)[0]));
            carQualities.ExpectLike(InPercent(tables.CarUnlockRateByQuality));
        }
        if (parts > 0) partQualities.ExpectLike(InPercent(tables.AccessoryUnlockRateByQuality));
    }
}

TEST_F(ChestRulesTest, AFreeChestHoldsTheSameOnAllDevicesOfAnAccountAndSomethingElseEachTime) {
    const OpenChestRequestData request{.ChestAmount = 1, .ChestId = "7"};
    const auto draw = [&](const std::string& device) {
        const auto rewards = DrawOpenedChest(*Player, request, device);
        for (const auto& accessory : rewards.First()->AccessoryDatas) accessory->instanceId = "";
        if (const auto car = rewards.First()->CarData) car->InstanceID = "";
        return rewards;
    };
    std::set<std::string> seen;
    constexpr int openings = 20;
    for (int opening = 0; opening < openings; ++opening) {
        const auto rewards = draw("phone");
        EXPECT_EQ(ToJson(rewards), ToJson(draw("tablet")));
        seen.insert(ToJson(rewards));
        RecordChestOpening(*Player, request, rewards, DateTime::UtcNow());
    }
    EXPECT_GT(seen.size(), openings * 3 / 4) << "Only some amounts of blueprints come again.";
}

TEST_F(ChestRulesTest, TheFirstPartMayRaiseAnyItemAsEarlierGamesHaveDrawnIt) {
    OpenChestRequestData opened{.ChestAmount = 1, .ChestId = "5", .IsOffline = true};
    opened.ChestRewards = GenerateChestRewards(*Player, opened, "");
    auto& item = opened.ChestRewards[0]->AccessoryDatas[0]->combatItemId;
    EXPECT_EQ(item, 3);
    for (item = 1; item <= 12; ++item) EXPECT_EQ(AcceptChestRewards(*Player, opened).Count(), 1) << item;
}

TEST_F(ChestRulesTest, TheBannerLeadsToItsBestQualityAndThenToItsOwnCar) {
    const auto chest = ConfigData::GetChestItemById("4004");
    chest->GachaConfig->CarUnlockRateByQuality = {{Quality::Rare, 1'000'000}, {Quality::Legendary, 1e-6f}};
    for (int opening = 1; opening <= 20; ++opening) {
        const auto car = Open("4004")->CarData;
        EXPECT_EQ(car->Quality == Quality::Legendary, opening % 10 == 0) << opening;
        if (opening == 20) EXPECT_EQ(car->Id, chest->SpecialRewardId);
        const int towardsCar = Player->OpenChestAttemptsForSpecialRewardById["4004"];
        if (opening < 10) EXPECT_EQ(towardsCar, opening);
    }
    EXPECT_EQ(Player->OpenChestAttemptsForSpecialRewardById["4004"], 0);
    EXPECT_EQ(Player->OpenChestAttemptsById["4004"], 0);
}

TEST_F(ChestRulesTest, AFreeClaimComesBackAtFiveWhetherOrNotTheShopWasSeen) {
    const auto chest = ConfigData::GetChestItemById("6");
    const DateTime claimed(2026, 3, 4, 4, 59, 0);
    UseFreeClaim(*Player, *chest, claimed);
    const auto freeAt = [&](DateTime time) { return FreeClaimsAt(*Player, *chest, time).RemainingClaimCount; };
    EXPECT_EQ(freeAt(claimed), 0);
    EXPECT_EQ(freeAt(DateTime(2026, 3, 4, 5, 0, 0)), 1);
    EXPECT_EQ(freeAt(DateTime(2026, 3, 9, 5, 0, 0)), 1);

    UseFreeClaim(*Player, *chest, DateTime(2026, 3, 4, 5, 0, 0));
    EXPECT_EQ(freeAt(DateTime(2026, 3, 5, 4, 59, 59)), 0);
    for (int ad = 0; ad < chest->RemainingFreeAdsCount; ++ad) UseFreeClaim(*Player, *chest, claimed.AddHours(2));
    EXPECT_EQ(FreeClaimsAt(*Player, *chest, claimed.AddHours(3)).RemainingClaimAdsCount, 0);
}

TEST_F(ChestRulesTest, OpeningABattleChestNowCostsTheTenthsOfTheWaitThatAreLeft) {
    const auto rules = ConfigData::GetBattleChestConfig()->ProgressConfigs[0];
    rules->DefaultUnlockTime = 10;
    BattleChestItem chest{.UnlockTime = DateTime(2026, 3, 4), .State = BattleChestState::InProgress};
    struct Case {
        int FullPrice;
        double Hours;
        int Price;
    };
    for (const auto& [fullPrice, hours, price] :
         {Case{100, 0, 100}, {100, 2.5, 80}, {100, 7, 40}, {100, 9, 10}, {100, 50, 10}, {100, -5, 100}, {25, 5, 12}}) {
        rules->OpenNowPrice = fullPrice;
        EXPECT_EQ(BattleChestOpenNowPrice(chest, chest.UnlockTime.AddHours(hours)), price) << hours;
    }
    chest.State = BattleChestState::Locked;
    EXPECT_EQ(BattleChestOpenNowPrice(chest, chest.UnlockTime.AddHours(9)), 25);
    chest.State = BattleChestState::Available;
    EXPECT_EQ(BattleChestOpenNowPrice(chest, chest.UnlockTime), 0);
}

}  // namespace
}  // namespace data::Rules
