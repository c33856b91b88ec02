#include "services/cache/game_cache.h"

#include <gmock/gmock.h>

#include "common/events/static_event_broker.h"
#include "tests/support/engine_test.h"

namespace services {
namespace {

using GameCacheTest = test::EngineTest;

TEST_F(GameCacheTest, MergesRewardsByKindAndItem) {
    GameCache cache;
    cache.AddRewardEndGame(List{RewardItem::Granted(RewardType::Currency, 1, 100),
                                RewardItem::Granted(RewardType::Car, 1, 1, "instance")});
    cache.AddRewardEndGame(RewardItem::Granted(RewardType::Currency, 1, 50));

    const auto merged = cache.GetCacheRewardEndGame();
    ASSERT_EQ(merged.Count(), 2);
    EXPECT_THAT((std::array{merged[0]->QuantityMin, merged[0]->QuantityMax, merged[0]->Quantity}), testing::Each(150));
    EXPECT_TRUE(merged[1]->ObjectID.IsNull());
    EXPECT_EQ(cache.GetCurrencyEndGame(1), 150);
    EXPECT_EQ(cache.GetCurrencyEndGame(2), 0);

    cache.ClearCacheRewardEndGame();
    EXPECT_FALSE(cache.HaveRewardEndGame());
}

TEST_F(GameCacheTest, AnnouncesThePvPTutorialBeforeStoringIt) {
    GameCache cache;
    std::vector<bool> seen;
    Broker().OnOpenTutPvP += [&](bool) { seen.push_back(cache.IsOpenTutPvP()); };
    cache.SetIsOpenTutPvP(true);
    cache.SetIsOpenTutPvP(true);
    EXPECT_THAT(seen, testing::ElementsAre(false, true));
}

}  // namespace
}  // namespace services
