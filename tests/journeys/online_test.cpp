#include <gtest/gtest.h>

#include "tests/driver/conductor.h"

namespace driver {
namespace {

TEST(OnlineRace, EndsAlikeForAllThoughPlayersComeAndGo) {
    Conductor conductor;
    for (const auto* const player : {"Ann", "Bob", "Cat"}) {
        conductor.AddPlayer(player);
        conductor.Do(player, "network 60 30 5");
    }
    constexpr int Map = 0, Bots = 2;
    conductor.StartMatch(Map, Bots, {"Ann", "Bob", "Cat"});
    for (const auto* const player : {"Ann", "Bob", "Cat"}) conductor.Do(player, "play");
    conductor.Do("Ann", "wait-start");
    conductor.RunSeconds(10);

    conductor.Do("Ann", "expect-error \"DISCONNECTED BY TIMEOUT\"");
    conductor.Do("Ann", "blackout 3");  // She catches up with the race.
    conductor.RunSeconds(5);
    conductor.Kill("Cat");  // Bots drive on for her.

    conductor.Do("Ann", "wait-finish");
    conductor.Do("Bob", "wait-finish");
    conductor.RunSeconds(20);
    const auto results = conductor.Do("Ann", "print-results");
    EXPECT_EQ(results, conductor.Do("Bob", "print-results"));
    for (const auto* const car : {"0 Finish", "1 Finish", "2 Finish", "3 Finish", "4 Finish"}) {
        EXPECT_NE(results.find(car), std::string::npos) << results;
    }
}

}  // namespace
}  // namespace driver
