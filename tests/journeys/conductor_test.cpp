/*
 * Checks that a Conductor script can play several games side by side, keep their screens apart and
 * replace a player who was killed, and that its errors say where they arose.
 */
#include "tests/driver/conductor.h"

#include <gmock/gmock.h>

namespace driver {
namespace {

TEST(Conductor, PlaysSeveralGamesTogether) {
    Conduct(R"(
        player Ann
        player Bob
        as Ann load DriverPlayground
        as Bob load DriverPlayground
        as Ann tap Open
        as Ann wait-text "It is open"
        as Bob expect-no "It is open"
        kill Ann
        seconds 1
        player Ann
        as Bob tap Open
    )");
}

TEST(Conductor, FailsWithAnyOfItsPlayers) {
    const std::vector<std::pair<std::string, std::string>> cases{
        {"as Ann back", "test:1: There is no player 'Ann'"},
        {"player Ann\nas Ann jump", "test:2: Ann: command:1: There is no command 'jump'"},
        {"player Ann\nas Ann load DriverPlayground\nplayer Bob\nas Ann tap Fault", "Ann: "},
    };
    for (const auto& [script, message] : cases) {
        // A wrong command is reported with its script line and player; for a fault within the
        // game, the player's name is enough.
        EXPECT_THAT([&] { Conduct(script); }, testing::ThrowsMessage<Failure>(testing::HasSubstr(message)));
    }
}

}  // namespace
}  // namespace driver
