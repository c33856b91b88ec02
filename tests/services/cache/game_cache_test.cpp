/*
 * Checks that the cache raises its tutorial event before storing the value: the handler reads
 * false on the first call, and true on the second, which raises although nothing changes.
 */
#include "services/cache/game_cache.h"

#include <gmock/gmock.h>

#include "common/events/static_event_broker.h"
#include "tests/support/engine_test.h"

namespace services {
namespace {

using GameCacheTest = test::EngineTest;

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
