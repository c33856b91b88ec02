/*
 * Plays the driver's scripts as tests and puts the driver's own checks to the proof. Play is the
 * common path: it starts a game on a temporary data folder, runs one script and finishes, and what
 * goes wrong comes up as a thrown Failure. The parameterized suite makes a test of each script in
 * the folder, while the table of short broken scripts expects certain messages. The last two tests
 * steer a Driver directly, to compare game and server and to go through the screens. Paths are
 * relative, so the working folder has to be the one that holds tests.
 */
#include "tests/driver/script.h"

#include <fstream>
#include <sstream>

#include <gmock/gmock.h>

#include "data/records/cars/car_data.h"
#include "data/records/player/player_data.h"
#include "engine/core/log.h"
#include "engine/platform/files.h"
#include "net/store/player.h"
#include "services/root/content_packs.h"
#include "tests/driver/account.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/screens.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

// Taking an rvalue lets callers hand in a temporary stream, which lives until the call is over.
// The folder is declared before the driver, so the game is destroyed before its data folder.
void Play(std::istream&& script, std::string_view name) {
    Log::SetLevel(LogLevel::Silent);
    const test::TemporaryFolder data;
    Driver driver({.Game = {.DataFolder = data.Path()}});
    RunScript(driver, script, name);
    driver.Finish();
}

std::vector<std::string> ScriptNames() {
    std::vector<std::string> names;
    for (const auto& file : Files::InFolder("tests/journeys/scripts")) names.push_back(file.stem());
    return names;
}

using Script = testing::TestWithParam<std::string>;

TEST_P(Script, RunsToItsEnd) {
    if (GetParam().starts_with("tester_") && ContentPacks().empty()) GTEST_SKIP() << "This build has no tools";
    const auto path = "tests/journeys/scripts/" + GetParam() + ".drive";
    Play(std::ifstream(path), path);
}
// The stem of the script becomes the end of the test's name. There gtest accepts letters, digits
// and underscores, and no name twice, so script files have to be named accordingly.
INSTANTIATE_TEST_SUITE_P(, Script, testing::ValuesIn(ScriptNames()), [](const auto& info) { return info.param; });

TEST(Driver, SaysWhereAndWhyAScriptFails) {
    // Empty lines and remarks count as lines: in the first case "jump" stands below one of each,
    // hence test:3.
    const std::vector<std::pair<std::string, std::string>> cases{
        {"\n# nothing\njump", "test:3: There is no command 'jump'"},
        {"frames many", "test:1: 'many' is not a number"},
        {"back now", "test:1: Too many words"},
        {"load Nowhere", "test:1: "},
        {"load DriverPlayground\nexpect \"It is open\"", "test:2: Waited 0 s in vain for 'It is open' to show"},
        {"load DriverPlayground\ntap Open\ntap Open", "test:3: Waited 30 s in vain for 'Open' to be within reach"},
        {"load DriverPlayground\ntap Fault", "test:2: Unexpected error in the log"},
        {"agree", "test:1: This needs the command 'server' first"},
        {"account 5 luck 7", "test:1: An account has no 'luck'"},
        {"expect-error boom", "No error in the log contains: boom"},
    };
    for (const auto& [script, message] : cases) {
        const auto play = [&] { Play(std::istringstream(script), "test"); };
        EXPECT_THAT(play, testing::ThrowsMessage<Failure>(testing::HasSubstr(message)));
    }
}

TEST(Driver, NamesTheFieldsInWhichGameAndServerDiffer) {
    Log::SetLevel(LogLevel::Silent);
    const test::TemporaryFolder data;
    Driver game({.Game = {.DataFolder = data.Path()}});
    BeginWithAccount(game, {.Level = 7, .Gold = 300, .Cars = {102}, .Parts = 3});
    LaunchIntoMenu(game);

    const auto player = DataManagerStatic::PlayerData();
    EXPECT_EQ(player->Level, 7);
    // One car was asked for and two are there, so the account holds another besides 102. Index 1
    // below is the second of them.
    EXPECT_EQ(player->CarDatas.Count(), 2);
    EXPECT_EQ(player->AccessoryDatas.Count(), 3);
    player->Gold = 305;
    player->CarDatas[1]->Level = 4;
    // Both differences must stand in one message, so the comparison may not stop at the first it
    // meets.
    EXPECT_THAT([&] { ExpectAgreement(game); },
                testing::ThrowsMessage<Failure>(
                    testing::AllOf(testing::HasSubstr("Player.Gold: 305 on the client, 300 on the server"),
                                   testing::HasSubstr("Player.CarDatas[1].Level: 4 on the client, 1 on the server"))));

    // The onlooker says so too, once it has lasted, and that nobody has told the header.
    game.ExpectError(std::string(AgreementTruth));
    // Expected errors are announced before the frames that log them, because an unexpected one
    // ends the run with a Failure.
    game.ExpectError("The header shows what the account has. Not so: GoldChip/Amount says 300, the account 305");
    game.RunSeconds(6);
    game.Finish();
}

TEST(Driver, ShowsEveryScreenWithoutABlemish) {
    Log::SetLevel(LogLevel::Silent);
    const test::TemporaryFolder data;
    Driver game({.Game = {.DataFolder = data.Path()}, .FramesPerSecond = 30});
    const auto report = ShowScreens(game, {});
    EXPECT_THAT(report.Errors, testing::IsEmpty());
    // A report without any screens would have no errors either, so one known screen must be in it.
    EXPECT_THAT(report.Shown, testing::Contains("PopupOkLayer"));
    game.Finish();
}

}  // namespace
}  // namespace driver
