// Whole stages, from the loading screen through the results, before an onlooker.

#include <cstdlib>

#include <gtest/gtest.h>

#include "engine/content/scene_loading.h"
#include "engine/core/log.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/onlooker.h"
#include "tests/driver/race_run.h"
#include "tests/driver/race_series.h"
#include "tests/support/game/local_server.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

// Drives stages with an onlooker joined that watches what is shown, and expects no fault beyond
// the ones a test announces. One test has it find the blemishes planted in a scene, a second looks
// at the camera in a crash, and the parameterised one takes each Showing from the launch through
// the menu and a race to the results. Every test makes its Driver first, joins the onlooker later
// and ends with Finish.
struct Showing {
    RaceOptions Stage;
    std::string Size;
};

/// The short form has each mode once, going round the maps, the widths, and winning and losing.
std::vector<Showing> Showings() {
    const bool isLong = std::getenv("TESSALOON_LONG_TESTS") != nullptr;
    std::vector<Showing> showings;
    for (int map = 0; map < 6; ++map) {
        for (int level = 0; level < 6; ++level) {
            for (const bool plays : {true, false}) {
                // Of the 72 combinations the short form keeps six: map 0 level 0 played, map 1
                // level 1 left alone, map 2 level 2 played, and so on.
                if (!isLong && (map != level || plays != (level % 2 == 0))) continue;
                showings.push_back({{.Map = map, .Level = level, .Play = plays}, plays ? "886x1920" : "1080x1920"});
            }
        }
    }
    return showings;
}

TEST(Onlooking, FindsEachKindOfBlemish) {
    Log::SetLevel(LogLevel::Silent);
    const test::TemporaryFolder data;
    Driver game({.Game = {.DataFolder = data.Path()}});
    for (const auto* const finding :
         {"Wide is wider than its box", "Tall has more lines than fit", "Edge is clipped", "Key shows a key",
          "Blank has no picture", "Short is cut short", "Hidden lies under Screen/Bar", "Beyond lies partly beyond",
          "Last lies beyond the end of its list"}) {
        // Each finding is announced before the scene that causes it loads.
        game.ExpectError(finding);
    }
    Scenes::LoadAsync("Blemishes");
    Onlooker::Join();
    game.RunSeconds(3);
    game.Finish();
}

// With this seed the beginner runs into the log truck at full speed.
TEST(Onlooking, ACrashDoesNotThrowTheCameraBack) {
    Log::SetLevel(LogLevel::Silent);
    const test::TemporaryFolder data;
    Driver game({.Game = {.DataFolder = data.Path()}, .Seed = 2, .FramesPerSecond = 60});
    EnterRace(game, 2, 0);
    Onlooker::Join();
    EXPECT_TRUE(FinishRace(game, {.Map = 2, .Level = 0, .Play = true}).Finished);
    game.Finish();
}

class Presentation : public testing::TestWithParam<Showing> {};

TEST_P(Presentation, NoTextIsClippedNoPictureIsMissingAndTheCameraNeverJumps) {
    Log::SetLevel(LogLevel::Silent);
    const auto& [stage, size] = GetParam();
    const test::TemporaryFolder data;
    Driver game({.Game = {.DataFolder = data.Path(), .Size = size}, .FramesPerSecond = 30});
    const test::LocalServer server;
    game.Restart();  // Now with the server's address.

    Onlooker::Join();
    // The first launch ends in a race, so the way back to the menu has to come before the chosen
    // stage.
    LaunchIntoRace(game);
    ReturnToMenu(game);
    EnterRaceFromMenu(game, stage.Map, stage.Level);
    EXPECT_TRUE(FinishRace(game, stage).Finished);
    ReadResults(game);
    game.Finish();
}

// GoogleTest needs a different name for each case, without spaces or punctuation, such as
// Map1Level1LeftAlone.
INSTANTIATE_TEST_SUITE_P(Stages, Presentation, testing::ValuesIn(Showings()), [](const auto& showing) {
    const auto& stage = showing.param.Stage;
    return fmt::format("Map{}Level{}{}", stage.Map, stage.Level, stage.Play ? "Played" : "LeftAlone");
});

}  // namespace
}  // namespace driver
