/*
 * Tests the settings screen and the request for a rating, as the player meets them above the main
 * menu. Taps change the shared UserData, and the checks read it back or look at what the screen
 * shows. Links that would leave the game are caught in Opened instead. Rating builds on the same
 * fixture, as its button opens a link as well.
 */
#include "data/config/config_store.h"
#include "data/device/config.h"
#include "engine/content/terms.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/slider.h"
#include "engine/gui/controls/toggle.h"
#include "engine/platform/desktop.h"
#include "engine/platform/preferences.h"
#include "menu/settings/open.h"
#include "menu/shell/open.h"
#include "services/user/user_data.h"
#include "tests/menu/shell/shell_test.h"
#include "tests/support/game/analytics_lines.h"

namespace menu {
namespace {

class SettingsScreen : public ShellTest {
protected:
    void SetUp() override {
        ShellTest::SetUp();
        Settle(ShowMainPvpLayer());
        Desktop::OnUrlOpened() += [this](std::string url) { Opened = std::move(url); };
    }
    static bool CanReset() { return Named<Button>("DefaultsButton")->IsInteractable(); }

    std::string Opened;  ///< The link that has left the game last.
};

TEST_F(SettingsScreen, OffersTheDefaultsOnlyWhereSomethingDiffers) {
    Settle(ShowSettingLayer());
    EXPECT_FALSE(CanReset());

    Named<Slider>("EffectsSetting/Slider")->SetValue(0.2f);
    EXPECT_TRUE(CanReset());
    // The button LeftHanded stores the layout Right. Tap and value have different names, so
    // neither can be derived from the other.
    TapAndWait("LeftHanded");
    TapAndWait("LowCamera");
    EXPECT_EQ(UserData::SettingData()->ButtonLayout, SettingButtonLayout::Right);
    EXPECT_EQ(UserData::SettingData()->CameraMode, 1);

    TapAndWait("DefaultsButton");
    // One tap takes back all three changes, the volume included, and the button then has nothing
    // left to do.
    EXPECT_TRUE(UserData::IsDefaultSetting());
    EXPECT_FALSE(CanReset());
}

TEST_F(SettingsScreen, AlwaysBeginsWithTheGamesTabAndTheLanguageInUse) {
    Settle(ShowSettingLayer());
    TapAndWait("OtherToggle");
    EXPECT_TRUE(ShowsText("English"));
    // The other tab hides this button, so finding it again after reopening shows that the first
    // tab is back.
    EXPECT_FALSE(ScreenReader::Find("LeftHanded"));
    TapAndWait("SettingLayer/CloseButton");

    // Changed while the screen is closed, so it must read the language on opening rather than keep
    // the "English" from before.
    Terms::SetLanguage("Portuguese");
    Settle(ShowSettingLayer());
    EXPECT_TRUE(ScreenReader::Find("LeftHanded"));
    TapAndWait("OtherToggle");
    EXPECT_TRUE(ShowsText("Português"));
    EXPECT_EQ(UserData::SettingData()->LanguageIndex, 1);
}

TEST_F(SettingsScreen, LeadsToSupportAndTheLegalPages) {
    // The name holds characters with a meaning in a link. Unescaped, the & would end the body and
    // begin a cc field; here it arrives as %26 and the = as %3D.
    DataManagerStatic::PlayerData()->NickName = "A&B cc=me";
    Settle(ShowSettingLayer());
    TapAndWait("OtherToggle");
    TapAndWait("Support");
    EXPECT_EQ(Opened, "mailto:support@example.com?subject=Tessaloon%20" + ConfigData::GetDataVersion().Str() +
                          "%20123&body=Hi%20there%21.%20My%20account%20is%20A%26B%20cc%3Dme");

    Opened.clear();
    TapAndWait("Terms");
    // Leaving the game needs a confirmation, so a refusal opens nothing.
    TapAndWait("CancelButton");
    EXPECT_EQ(Opened, "");
    TapAndWait("Terms");
    TapAndWait("OkButton");
    EXPECT_EQ(Opened, "https://example.com/tessaloon/terms");
    TapAndWait("Policy");
    TapAndWait("OkButton");
    EXPECT_EQ(Opened, "https://example.com/tessaloon/privacy");
}

class Rating : public SettingsScreen {
protected:
    /// Whether the game asks a player of that level.
    bool AsksAt(int level) {
        // Shows the popup when the answer is yes, so a test must close it before asking again.
        DataManagerStatic::PlayerData()->Level = level;
        if (!IsShowRating()) return false;
        Settle(ShowRatingUsLayer({.OnClose = [this] { ++Closings; }}));
        return true;
    }

    int Closings = 0;
};

TEST_F(Rating, IsAskedForAtEveryFifthLevelUntilItIsGiven) {
    // 0 is a multiple of five too, but a player at that level is not asked.
    EXPECT_FALSE(AsksAt(0));
    EXPECT_TRUE(AsksAt(5));
    TapAndWait("LaterButton");
    // Putting it off settles this level, and the next request waits for level 10.
    EXPECT_FALSE(AsksAt(5));
    EXPECT_FALSE(AsksAt(9));

    EXPECT_TRUE(AsksAt(10));
    PressKey(Key::Escape);
    Settle();
    // Later and the back key both report the closing, once each.
    EXPECT_EQ(Closings, 2);

    EXPECT_TRUE(AsksAt(15));
    TapAndWait("RateButton");
    EXPECT_EQ(Closings, 3);
    EXPECT_EQ(Opened, "https://store.example.com/apps/tessaloon");
    // The popup was shown at the levels 5, 10 and 15, so at(2) is the last showing and must share
    // its id with the first click.
    EXPECT_EQ(test::AnalyticsLines("popup_rate_click").at(0)["popup_rate_id"],
              test::AnalyticsLines("popup_rate_show").at(2)["popup_rate_id"]);
    EXPECT_FALSE(AsksAt(20));
}

}  // namespace
}  // namespace menu
