/*
 * Checks how settings travel between Config's current values and the stored preferences.
 * InitAllSetting loads the stored values into Current, setters and some getters write to the
 * store, and Restart stands between two runs to show what was really kept.
 */
#include "data/device/config.h"

#include <gmock/gmock.h>

#include "engine/platform/desktop.h"
#include "engine/platform/files.h"
#include "engine/platform/preferences.h"
#include "tests/support/engine_test.h"

namespace data {
namespace {

using ConfigTest = test::EngineTest;

TEST_F(ConfigTest, TheAccountIsOnDiskAtOnceAndSurvivesARestart) {
    Config::InitAllSetting();
    EXPECT_EQ(Config::Current().AccountID, "");
    Config::SetAccountID("account-7");
    // Looks through the folder's files before anything closes or restarts, so the setter itself
    // must have written the account.
    EXPECT_THAT(Files::InFolder(DataFolder.Path()),
                testing::Contains(testing::ResultOf(Files::ReadText, testing::HasSubstr("account-7"))));
    Config::SetGoogleID("player", "player@example.org");

    Restart();
    Config::InitAllSetting();
    EXPECT_EQ(Config::Current().AccountID, "account-7");
    EXPECT_EQ(Config::Current().GoogleId, "player");
    // The Google id comes back after a restart, but the email doesn't.
    EXPECT_EQ(Config::Current().GoogleEmail, "");
}

TEST_F(ConfigTest, AnAccountFromAnotherDeviceIsSkippedOnce) {
    Config::SetString("device_id", "another");
    Config::SetString("account_id", "theirs");
    Config::InitAllSetting();
    EXPECT_EQ(Config::Current().AccountID, "");
    // Skipping leaves the stored account in place, so a second start on the same device takes it
    // up.
    Config::InitAllSetting();
    EXPECT_EQ(Config::Current().AccountID, "theirs");
}

TEST_F(ConfigTest, StartingKeepsTheScreenAwake) {
    Config::InitAllSetting();
    EXPECT_TRUE(Desktop::IsScreenKeptAwake());
}

TEST_F(ConfigTest, AGetterStoresItsDefault) {
    EXPECT_TRUE(Config::GetWifiDownload());
    EXPECT_EQ(Preferences::GetInt("wifiDownload2"), 1);
    Config::SetInt("flag", 2);
    // A stored 2 reads as false, even though the default is true: not every non-zero number counts
    // as true.
    EXPECT_FALSE(Config::GetBool("flag", true));

    // A null default is returned as null but stored as an empty list.
    EXPECT_TRUE(Config::TryGetList("list", nullptr).IsNull());
    EXPECT_EQ(Preferences::GetString("list"), "[]");
    Config::SetList("list", {3, -1});
    EXPECT_THAT(Config::TryGetList("list", {9}), testing::ElementsAre(3, -1));
}

TEST_F(ConfigTest, SessionsAreCountedByAccount) {
    // A session without an account counts toward the account before it: "a" gets 1, the empty one
    // raises that to 2, and "a" returns with 3. "b" starts at 1 in between.
    for (const auto& [account, count] : {std::pair("", 1), {"a", 1}, {"", 2}, {"b", 1}, {"a", 3}}) {
        Config::CountSession(account);
        EXPECT_EQ(Config::Current().SessionCount, count) << account;
    }
}

}  // namespace
}  // namespace data
