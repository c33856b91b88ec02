// Whatever file of the data folder is damaged, the player goes on, online and offline.

#include <filesystem>

#include "engine/platform/preferences.h"
#include "net/offline/local_account.h"
#include "tests/net/support/agreement_test.h"

namespace net::DataManagerStatic {
namespace {

// One way to spoil a file, applied in place to its contents. Do is a plain function pointer, to
// which a lambda without captures converts, and that allows the table below to be constexpr.
struct Damage {
    const char* Name;
    void (*Do)(std::string& contents);
};

// Of 100 bytes, the first keeps 50, the second keeps the length but turns each byte to zero, and
// the third changes the lowest bit of byte 50. So there is one damage that shows in the size and
// two that do not.
constexpr Damage Damages[]{
    {"cut", [](std::string& contents) { contents.resize(contents.size() / 2); }},
    {"zeroed", [](std::string& contents) { contents.assign(contents.size(), '\0'); }},
    {"flipped", [](std::string& contents) { contents[contents.size() / 2] ^= 1; }},
};

class DamagedFilesTest : public ServerAgreementTest {
protected:
    /// With what start-up does once the player is loaded.
    void LogInAs(bool isOnline) {
        SetOnline(isOnline);
        LogIn();
        // Only an id given by the server is stored in the settings. One made up on the device
        // would not lead back to an account there.
        if (LocalDatabaseManager::HasServerAccountId(*PlayerData())) Config::SetAccountID(PlayerData()->AccountId);
        RunFrames(2);
    }
};

// Three races are won, one online and two offline. Damage may cost the last save, so at least two
// must remain, and the account id must remain in any case.
TEST_F(DamagedFilesTest, TheAccountStaysAndAtMostTheLastSaveIsLost) {
    LogInAs(true);
    const auto account = OnlyAccountId();
    WinRace(0);
    SetOnline(false);
    WinRace(1);
    WinRace(2);
    RestartGame();
    LogInAs(false);

    const test::TemporaryFolder intact;
    const auto& data = DataFolder.Path();
    constexpr auto Replacing =
        std::filesystem::copy_options::recursive | std::filesystem::copy_options::overwrite_existing;
    std::filesystem::copy(data, intact.Path(), Replacing);

    for (const auto& file : Files::InFolder(intact.Path())) {
        // An empty file has no byte to damage, and the flip needs one in the middle.
        if (file.filename() == "settings.json" || Files::Size(file) == 0) continue;  // The first is the test's own.
        for (const auto& damage : Damages) {
            SCOPED_TRACE(file.filename().string() + " " + damage.Name);
            // After this, quitting writes nothing over the damage.
            RunFrames(2);
            Preferences::Save();
            // The folder is emptied first, because copying overwrites files of the same name but
            // would leave those that the round before had added.
            for (const auto& stale : Files::InFolder(data)) Files::Delete(stale);
            std::filesystem::copy(intact.Path(), data, Replacing);
            auto contents = Files::ReadText(file);
            damage.Do(contents);
            Files::Write(data / file.filename(), contents);

            // The offline start comes first and has only the damaged folder to go by. The online
            // start then has to find the same account and bring both sides to equal progress.
            RestartGame();
            LogInAs(false);
            EXPECT_EQ(PlayerData()->AccountId, account);
            EXPECT_GE(PlayerData()->TotalRaceFinished, 2);
            RestartGame();
            LogInAs(true);
            EXPECT_EQ(PlayerData()->AccountId, account);
            EXPECT_EQ(OnlyAccountId(), account);
            EXPECT_GE(PlayerData()->TotalRaceFinished, 2);
            EXPECT_EQ(Progress(*PlayerData()), Progress(*OnServer()->Player));
        }
    }
    Errors.Expect("");
}

}  // namespace
}  // namespace net::DataManagerStatic
