/*
 * Tests signing in to the games account, from the dialog's answer to what the device remembers
 * after a restart. Answer asks for the sign-in and plays the player's part, and the manager's
 * event writes each result into Outcomes. As the results are joined in one string, a missing,
 * doubled or swapped one breaks the comparison.
 */
#include "data/device/config.h"
#include "engine/platform/device.h"
#include "menu/settings/accounts/google_play_manager.h"
#include "tests/menu/shell/shell_test.h"

namespace menu {
namespace {

class SignIn : public ShellTest {
protected:
    void SetUp() override {
        ShellTest::SetUp();
        GooglePlayManager::Instance()->OnLoggedIn +=
            [this](bool isSignedIn) { Outcomes += isSignedIn ? "signed in, " : "failed, "; };
    }
    void Answer(std::string_view button) {
        GooglePlayManager::Instance()->LogIn();
        RunFrames(2);
        // Accepting needs a name first, whereas a refusal is a single tap.
        if (button == "Accept") {
            Tap("PlayerName");
            Type("Vera");
        }
        TapAndWait(button);
    }
    static bool TellsOfFailure() { return ShowsText("Sign-in failed. Please try again."); }

    std::string Outcomes;
};

TEST_F(SignIn, TellsOfAFailureFromTheSecondOnAndIsRememberedByTheDevice) {
    EXPECT_EQ(GooglePlayManager::Instance()->DisplayName(), "No User Logged In");
    Answer("Refuse");
    EXPECT_FALSE(TellsOfFailure());
    Answer("Refuse");
    EXPECT_TRUE(TellsOfFailure());
    Answer("Accept");
    EXPECT_EQ(GooglePlayManager::Instance()->DisplayName(), "Vera");
    EXPECT_EQ(Outcomes, "failed, failed, signed in, ");

    // Wipes the stored id before the restart, so "games-vera" can only come from the account that
    // the device remembers. Outcomes stays as it was, so this test's listener hears of no further
    // sign-in.
    Config::SetGoogleID("", "");
    RestartGame();
    RunFrames(2);
    EXPECT_EQ(Config::Current().GoogleId, "games-vera");
    EXPECT_EQ(Outcomes, "failed, failed, signed in, ");
}

TEST_F(SignIn, AsksNobodyWithoutANetwork) {
    Device::SetNetworkReachability(Reachability::None);
    GooglePlayManager::Instance()->LogIn();
    Settle();
    // The missing network is told by its own popup, and no failure is reported.
    EXPECT_EQ(Screen(), LayerType::PopupNoInternetLayer);
    EXPECT_EQ(Outcomes, "");
}

}  // namespace
}  // namespace menu
