#include "data/rules/race/race_rewards.h"

#include <gmock/gmock.h>

#include "data/config/game_flags.h"
#include "data/config/race_reward_queries.h"
#include "data/rules/economy/rewards.h"
#include "tests/support/game/sample_design.h"

namespace data::Rules {
namespace {

using RaceRewardsTest = test::GameTest;

// The first stage pays 1150 cash and 60 experience, and 2 cash a point above 140. The first non-linear map pays 500
// cash.
TEST_F(RaceRewardsTest, ThePayGoesByPlaceScoreDifficultyAndEarlierWins) {
    const int lastStar = ConfigData::GetListPointStar(0, 0, 2).Last();
    ConfigData::Flags().IsOnlineMatch = [] { return true; };  // The server may hear of a race much later.
    const struct {
        RaceOutcome Outcome;
        float CashScale;
        int Cash;
        int Exp;
    } races[] = {
        {{.Score = lastStar, .Laps = 2, .IsQualified = true}, 0, 1150, 60},
        {{.Place = 2, .Score = lastStar + 10, .Laps = 2, .IsQualified = true}, 0, 920 + 20, 60},
        {{.Score = lastStar + 10, .Laps = 2, .IsQualified = true}, 1.5f, 1725 + 30, 60},
        {{.Place = 4, .Score = lastStar + 10, .Laps = 2}, 0, 460, 0},
        {{.Score = lastStar + 10, .Laps = 2, .IsQualified = true, .WasWonBefore = true}, 0, 0, 0},
        {{.LevelIndex = 2, .Mode = CampaignModeType::NonLinear, .Score = 900, .Laps = 2, .IsQualified = true},
         0,
         1000,
         60},
    };
    for (const auto& race : races) {
        SCOPED_TRACE(&race - races);
        const auto lines = RaceRewards({.CashScale = race.CashScale}, race.Outcome);
        const auto total = [&](RewardType type) {
            return lines.Sum([&](const auto& line) { return line->RewardType == type ? line->Quantity : 0; });
        };
        EXPECT_EQ(total(RewardType::Currency), race.Cash);
        EXPECT_EQ(total(RewardType::Exp), race.Exp);
    }
}

TEST(PlaceThatCountsTest, OnlyAWonRaceCountsAsOneOfTheFirstThree) {
    const struct {
        int Finish;
        bool IsWon;
        int Expected;
    } races[] = {{1, true, 1}, {3, true, 3}, {5, true, 3}, {1, false, 4}, {2, false, 4}, {6, false, 6}};
    for (const auto& [finish, isWon, expected] : races)
        EXPECT_EQ(PlaceThatCounts(finish, isWon), expected) << finish << isWon;
}

TEST(MergeRewardsTest, AddsUpWhatIsOfOneKindAndItem) {
    const auto merged = MergeRewards({RewardItem::Granted(RewardType::Currency, 1, 100),
                                      RewardItem::Granted(RewardType::Car, 1, 1, "instance"),
                                      RewardItem::Granted(RewardType::Currency, 1, 50)});
    ASSERT_EQ(merged.Count(), 2);
    EXPECT_THAT((std::array{merged[0]->QuantityMin, merged[0]->QuantityMax, merged[0]->Quantity}), testing::Each(150));
    EXPECT_TRUE(merged[1]->ObjectID.IsNull());
}

}  // namespace
}  // namespace data::Rules
