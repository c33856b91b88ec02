// The testers' panel at work in the game.

#include "engine/platform/preferences.h"
#include "menu/shop/open.h"
#include "net/store/player.h"
#include "services/root/content_packs.h"
#include "standin/game_server.h"
#include "tests/driver/hands.h"
#include "tests/driver/menu_scene.h"
#include "tests/journeys/menu_journey.h"

namespace driver {
namespace {

// Presses the buttons of the testers' panel as a tester would and checks what they change. A
// request taps its button, waits for the server's notice and lets it go; since the changes are
// made on the server, the game is restarted before the player's data are looked at. A derived
// fixture turns on the comparison of balances before the launch and checks when its warning shows.
class TesterTools : public MenuJourney {
protected:
    void SetUp() override {
        // Skipping here keeps the test's body from running, also for fixtures derived from this
        // one.
        if (ContentPacks().empty()) GTEST_SKIP() << "This build has no tools";
    }
    void OpenPanel() {
        Game.PressKey(Key::F12);
        Game.RunSeconds(1);
    }
    void ScrollTo(std::string_view target) {
        // At most 20 drags, all the same way: what has been scrolled past is not found again, so
        // requests follow the panel's order.
        for (int drags = 0; drags < 20 && !Driver::Visible(target); ++drags) Game.Drag({270, 300}, {270, 600}, 0.6);
        Game.RunSeconds(1);
    }
    /// Has the server change the account, and lets the notice go.
    void Request(std::string_view button, std::string number = {}) {
        SCOPED_TRACE(button);
        ScrollTo(button);
        if (!number.empty()) {
            // The number belongs to the row around the button, so its field is found by the name
            // of the button's parent.
            const auto row = Driver::Visible(button)->Parent()->Name();
            Game.Tap(row + "/Number");
            Game.Type(std::move(number));
        }
        Game.Tap(button);
        Game.WaitUntil(fmt::format("the server to do {}", button), [] { return Driver::Shows("ends the game"); });
        // Were it still up, the next request's wait would end at once.
        Game.RunSeconds(4);  // The notice goes.
    }
    void RestartFromPanel() {
        Game.Tap("HideButton");
        Game.Restart();
        LaunchIntoMenu(Game);
    }
};

TEST_F(TesterTools, HaveTheServerChangeTheAccountAndInTheEndDeleteIt) {
    Game.StartServer(true);
    BeginWithAccount(Game, {.Level = 10, .Gold = 500});
    LaunchIntoMenu(Game);
    // Kept for the last check, when the account is gone.
    const auto id = DataManagerStatic::AccountID();
    OpenPanel();
    for (const auto* const button : {"AddCashAndGold", "UnlockAllMap", "UnlockAllCars", "UpgradeAllCars",
                                     "GetAllAccessories", "IgnoreMainMenuTutorial", "BuyDecorations"})
        Request(button);
    Request("GetAccessoriesForCar", "101");
    Request("SetLevel", "30");
    Request("SetDayPlay", "9");
    Request("WinOnlineRaces", "2");
    Request("WinCampaignRaces", "2");
    ScrollTo("DevServer");
    Game.Tap("DevServer");
    EXPECT_EQ(Preferences::GetInt("SERVER"), 2);

    RestartFromPanel();
    EXPECT_EQ(Player().Level, 30);
    EXPECT_GT(Player().Cash, 1'000'000);
    EXPECT_GT(Player().CarDatas.Count(), 5);
    EXPECT_GT(Player().AccessoryDatas.Count(), 20);
    EXPECT_GT(Player().CampaignProcess.Count(), 2);
    EXPECT_EQ(Player().TotalPvPRaceFinished, 2);
    ExpectAgreement(Game);

    OpenPanel();
    Request("RemoveAccount");
    Game.Tap("HideButton");
    EXPECT_FALSE(Game.Server().Store().Load(id));
}

class BalanceComparison : public TesterTools {
protected:
    void Enter(const AccountWishes& wishes) {
        BeginWithAccount(Game, wishes);
        Preferences::SetInt("CheckCashAndGold", 1);
        LaunchIntoMenu(Game);
    }
    static bool Warns() { return Driver::Shows("không giống server"); }
};

TEST_F(BalanceComparison, WarnsOfALastingDifferenceFromTheServer) {
    Enter({.Level = 12, .Cash = 100, .Gold = 1'000, .Maps = 1});
    Game.RunSeconds(8);
    EXPECT_FALSE(Warns());

    // Only the game's copy gains 5. After 600 is spent it has 1,005 - 600 = 405, and the server
    // has 1,000 - 600 = 400.
    Player().Gold += 5;
    Game.AllowError(std::string(AgreementTruth));  // This is the very difference that the tools look for.
    ShowShopCashLayer({ShopCashTabType::CHEST});
    Game.RunSeconds(1);
    Game.Tap("600");
    Game.WaitUntil("the warning", Warns);
    EXPECT_TRUE(Driver::Shows("Client : 405 / Server: 400"));
}

TEST_F(BalanceComparison, NeverWarnsInTheGarageTutorial) {
    Enter({.Level = 1, .Exp = 110, .IsNovice = true});
    FollowHands(Game, 6);
    Game.RunSeconds(8);
    // Shows that the tutorial was played, without which the silence would prove nothing.
    EXPECT_FALSE(Player().TutorialGarageCompletes.IsEmpty());
    EXPECT_FALSE(Warns());
}

}  // namespace
}  // namespace driver
