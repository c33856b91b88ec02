// The real game against the real stand-in server, killed again and again from its very first launch on.

#include <algorithm>
#include <cstdlib>

#include <fmt/core.h>
#include <gtest/gtest.h>

#include "data/records/player/player_data.h"
#include "data/rules/race/race_rewards.h"
#include "engine/platform/child_process.h"
#include "engine/platform/device.h"
#include "engine/platform/files.h"
#include "engine/text/strings.h"
#include "net/store/player.h"
#include "net/store/social/profile.h"
#include "tests/driver/account.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/race_run.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

/// What the game prints until it ends, by itself or not.
std::vector<std::string> RunGame(const std::string& script, std::vector<std::string> options) {
    const test::TemporaryFolder folder;
    const auto file = folder.Path() / "kill.drive";
    Files::Write(file, script);
    options.insert(options.begin(), {ProgramBesideThis("tessaloon-drive"), "run", file.string()});
    // The output is read to its end, so a run that is killed still yields the lines it printed
    // before that.
    ChildProcess game(options);
    std::vector<std::string> lines;
    while (const auto line = game.ReadLineOrEnd()) lines.push_back(*line);
    return lines;
}

// Returns the number after the word "races", so "races 4" gives 4. The line must contain that word
// with a number behind it.
int RacesIn(const std::string& line) {
    const auto words = Strings::Split(line, " ");
    return std::stoi(*std::next(std::ranges::find(words, "races")));
}

// The frames lie in start-up, from the first request for a token on, and among the races after it.
TEST(Kills, AfterAnyOfThemTheGameStartsWithWhatItHadSavedAndTheServerAgreesInTheEnd) {
    // Both folders outlive all the runs: each launch continues from what the previous kill left on
    // disk.
    const test::TemporaryFolder device;
    const test::TemporaryFolder serverData;
    // Port 0 lets the system choose a free one; the server's first line of output is the address
    // handed to the game.
    ChildProcess server({ProgramBesideThis("tessaloon-server"), "--port", "0", "--data-dir", serverData.Path()});
    const auto url = server.ReadLine();

    const int kills = std::getenv("TESSALOON_LONG_TESTS") ? 1000 : 9;
    int saved = 0;
    for (int kill = 0; kill < kills; ++kill) {
        // Of every nine runs the first three are offline: 0 to 2, then 9 to 11, and so on.
        const auto* const network = kill % 9 < 3 ? "offline" : "online";
        // Spreads the kills over frames 15 to 174: run 0 dies in frame 15, run 1 in 68, run 3 in
        // 174 and run 4, where 212 wraps to 52, in 67.
        const int frames = 15 + kill * 53 % 160;
        SCOPED_TRACE(fmt::format("{} {}", network, frames));
        const auto script =
            fmt::format("{}\ndie-in {}\nlaunch-menu\nprint-player\nplay-store 99 moving\n", network, frames);
        for (const auto& line :
             RunGame(script, {"--data-dir", device.Path(), "--server", url, "--seed", std::to_string(kill)})) {
            // The number of races may never fall from one printed line to the next, across kills
            // too. A run killed before it prints leaves the mark where it was.
            EXPECT_GE(RacesIn(line), saved);
            saved = RacesIn(line);
        }
    }
    // Without this the test would pass even if no run had ever saved a race.
    EXPECT_GT(saved, 0);

    // This run has no kill in its script. It prints one line for the device and one for the
    // server, which must match once that word is exchanged.
    const auto last = RunGame("launch-menu\nprint-player\n", {"--data-dir", device.Path(), "--server", url});
    ASSERT_EQ(last.size(), 2);
    EXPECT_GE(RacesIn(last[0]), saved);
    EXPECT_EQ(Strings::Replace(last[0], "device", "server"), last[1]);
}

// The parameter is the network state in which the race is entered and finished.
class KillAfterAFinish : public testing::TestWithParam<Reachability> {};

// What is on disk in a frame is what a kill in it leaves.
TEST_P(KillAfterAFinish, KeepsTheRace) {
    Log::SetLevel(LogLevel::Silent);
    constexpr int Frames = 60;
    // Every tenth frame by default, which makes six snapshots; the long run takes all 60.
    const int step = std::getenv("TESSALOON_LONG_TESTS") ? 1 : 10;
    const test::TemporaryFolder device;
    const test::TemporaryFolder kills;
    const auto folderOf = [&](int frame) { return kills.Path() / std::to_string(frame); };
    int cash = 0;
    {
        Driver game({.Game = {.DataFolder = device.Path()}});
        BeginWithAccount(game, {.Level = 12, .Maps = 1, .Stages = 5});
        LaunchIntoMenu(game);
        // Set after the menu is reached, so even the offline case launches normally and loses the
        // network only for the race.
        Device::SetNetworkReachability(GetParam());
        EnterRaceFromMenu(game, 1, 5);
        FinishIn(game, 1);
        game.WaitUntil("the result", [] { return DataManagerStatic::PlayerData()->TotalRaceFinished == 1; });
        // Taken as soon as the result counts, as the least any snapshot must give back.
        cash = DataManagerStatic::CurrentCash();
        for (int frame = 0; frame < Frames; frame += step) {
            // Copied before the frames run, so the first snapshot shows the disk at the moment the
            // result is in.
            std::filesystem::copy(device.Path(), folderOf(frame), std::filesystem::copy_options::recursive);
            game.RunFrames(step);
        }
    }
    for (int frame = 0; frame < Frames; frame += step) {
        SCOPED_TRACE(frame);
        Driver game({.Game = {.DataFolder = folderOf(frame)}});
        // Each snapshot is opened with a server, so a race finished offline has to reach it before
        // the two can agree.
        game.StartServer();
        LaunchIntoMenu(game);
        const auto& player = *DataManagerStatic::PlayerData();
        EXPECT_EQ(Rules::BestPlaceSoFar(player, 1, 5), 1);
        EXPECT_EQ(player.TotalRaceFinished, 1);
        EXPECT_GE(player.Cash, cash);  // The race's chest may come with the menu.
        EXPECT_EQ(DataManagerStatic::ProfileFistPlaceCount(), 1);
        game.WaitUntil("the chest's car", [] { return DataManagerStatic::PlayerData()->CarDatas.Count() == 2; });
        ExpectAgreement(game);
        // Ends this game before the next pass starts another on its own copy.
        game.Finish();
    }
}

INSTANTIATE_TEST_SUITE_P(, KillAfterAFinish, testing::Values(Reachability::Lan, Reachability::None),
                         [](const auto& info) { return info.param == Reachability::None ? "Offline" : "Online"; });

}  // namespace
}  // namespace driver
