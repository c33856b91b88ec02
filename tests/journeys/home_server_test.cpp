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
    /// Once it has signed in, the game keeps its account's data on the device.
    void WaitForAccount(const std::string& name) {
        WaitFor("the account of " + name, [&] { return Files::Exists(Home.Path() / name / "preferences"); });
    }
    bool IsRunning() const { return Files::Exists(Folder) && FolderClaim::IsHeld(Folder); }

    test::TemporaryFolder Home;
    std::filesystem::path Folder = Home.Path() / "tessaloon" / "server";
};

TEST_F(HomeServerTest, GamesOfOneUserShareAServerThatEndsWithTheLastOfThem) {
    auto first = Play("first");
    WaitFor("the server", [&] { return IsRunning() && Files::Exists(Folder / "address"); });
    const auto address = Files::ReadText(Folder / "address");
    auto second = Play("second");
    WaitForAccount("second");
    first.reset();
    std::this_thread::sleep_for(std::chrono::milliseconds(500));
    EXPECT_TRUE(IsRunning());
    EXPECT_EQ(Files::ReadText(Folder / "address"), address);

    second->Kill();
    WaitFor("the server's end", [&] { return !IsRunning(); });

    first = Play("first");
    WaitFor("a new server", [&] { return IsRunning(); });
}

}  // namespace
}  // namespace driver
