#include <sstream>

#include <gtest/gtest.h>

#include "tests/driver/conductor.h"

namespace driver {
namespace {

/// Several games and a match server, each a process of its own.
void PlayTogether(std::string_view script) {
    Conductor conductor;
    std::istringstream lines{std::string(script)};
    RunConductorScript(conductor, lines, "test");
}

TEST(OnlineRace, TwoPlayersAndFourBotsReachTheFinish) {
    PlayTogether(R"(
        player Ann
        player Bob
        match 0 4 Ann Bob
        as Ann wait-start
        as Bob wait-start
        as Ann wait-finish
        as Bob wait-finish
    )");
}

}  // namespace
}  // namespace driver
