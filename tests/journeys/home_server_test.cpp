// The server that a game starts for itself, with the real programs.

#include <chrono>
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

}  // namespace
}  // namespace driver
