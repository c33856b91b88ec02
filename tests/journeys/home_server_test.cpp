// The server that a game starts for itself, with the real programs.

#include <algorithm>
#include <cctype>
#include <chrono>
#include <csignal>
#include <fstream>
#include <thread>

#include <gtest/gtest.h>

#include "engine/platform/child_process.h"
#include "engine/platform/file_lock.h"
#include "engine/platform/files.h"
#include "tests/driver/driver.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

class HomeServerTest : public testing::Test {
protected:
    static void WaitFor(std::string_view what, const std::function<bool()>& condition) {
        const auto deadline = std::chrono::steady_clock::now() + std::chrono::minutes(1);
        while (!condition()) {
            if (std::chrono::steady_clock::now() > deadline) throw Failure(fmt::format("Waited in vain for {}", what));
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
        }
    }
    std::unique_ptr<ChildProcess> Play(const std::string& name) {
        return std::make_unique<ChildProcess>(
            std::vector<std::string>{"env", "XDG_DATA_HOME=" + Home.Path().string(), ProgramBesideThis("tessaloon"),
                                     "--headless", "--data-dir", Home.Path() / name},
            ChildProcess::Output::Ignored);
    }
    /// The address of another server than before.
    std::string WaitForServer(const std::string& before = {}) {
        const auto address = [&] {
            return Files::Exists(Folder / "address") ? Files::ReadText(Folder / "address") : before;
        };
        WaitFor("a server", [&] { return address() != before; });
        return address();
    }

    test::TemporaryFolder Home;
    std::filesystem::path Folder = Home.Path() / "tessaloon" / "server";
};

TEST_F(HomeServerTest, GamesOfOneUserShareAServerThatEndsWithTheLastOfThem) {
    auto first = Play("first");
    const auto address = WaitForServer();
    const auto second = Play("second");
    WaitFor("the second game", [&] { return Files::Exists(Home.Path() / "second" / "PlayerInfo.dat"); });
    first.reset();
    std::this_thread::sleep_for(std::chrono::milliseconds(500));
    EXPECT_TRUE(FolderClaim::IsHeld(Folder));
    EXPECT_EQ(WaitForServer(), address);

    second->Kill();
    WaitFor("the server's end", [&] { return !FolderClaim::IsHeld(Folder); });
    first = Play("first");
    WaitForServer(address);
}

TEST_F(HomeServerTest, AccountsThatAnEarlierGameKeptInItsOwnFolderStayThere) {
    Folder = Home.Path() / "first" / "server";
    Files::Write(Folder / "server.sqlite", "");
    const auto game = Play("first");
    WaitForServer();
}

/// The process whose command line names that program and folder.
int FindProcess(std::string_view program, const std::string& folder) {
    for (const auto& entry : std::filesystem::directory_iterator("/proc")) {
        const auto name = entry.path().filename().string();
        if (!std::ranges::all_of(name, [](unsigned char letter) { return std::isdigit(letter); })) continue;
        std::ifstream file(entry.path() / "cmdline");
        std::string line;  // Stays empty when the process ends meanwhile.
        std::getline(file, line);
        if (line.find(program) != std::string::npos && line.find(folder) != std::string::npos) return std::stoi(name);
    }
    return 0;
}

TEST_F(HomeServerTest, AGameWhoseServerDiesStartsAnotherAtTheSameAddress) {
    const auto game = Play("first");
    const auto address = WaitForServer();
    const int before = FindProcess("tessaloon-server", Folder);
    ASSERT_GT(before, 0);
    kill(before, SIGKILL);
    WaitFor("another server", [&] {
        const int now = FindProcess("tessaloon-server", Folder);
        return now != 0 && now != before && FolderClaim::IsHeld(Folder) && Files::Exists(Folder / "address");
    });
    EXPECT_EQ(WaitForServer(), address);
}

TEST_F(HomeServerTest, AGameFindsAServerThatWasStartedByHand) {
    std::filesystem::create_directories(Folder);
    Files::Write(Folder / "address", "http://127.0.0.1:9");  // What one that died has left.
    ChildProcess server({ProgramBesideThis("tessaloon-server"), "--port", "0", "--data-dir", Folder});
    const auto address = server.ReadLine();
    const auto game = Play("first");
    WaitFor("the game", [&] { return Files::Exists(Home.Path() / "first" / "remote_config.json"); });
    EXPECT_EQ(WaitForServer(), address);
    using std::filesystem::perms;
    EXPECT_EQ(std::filesystem::status(Folder / "server.sqlite").permissions(), perms::owner_read | perms::owner_write);
}

}  // namespace
}  // namespace driver
