// The server knows of less money than the device, as after purchases on another one. Every screen then offers the rest,
// and shows what the player really has.

#include <sstream>

#include "data/records/shop/energy.h"
#include "net/store/changes.h"
#include "standin/game_server.h"
#include "tests/driver/script.h"
#include "tests/journeys/menu_journey.h"

namespace driver {
namespace {

// Each row pairs the script lines that lead to a purchase with the button that makes it. Both
// tests walk the rows in this order within one game, so a way has to work from MainPvPLayer, where
// the previous row ends, as well as from the start.
constexpr struct {
    const char* Way;
    std::string_view Button;
} Purchases[] = {
    {"open GarageLayer\ntap PackCarTab\nseconds 1\nscroll-to CashButton", "CashButton"},
    {"open ShopCashLayer", "OpenChestWithPrice"},
    {"open ShopCashLayer\ntap CashTab", "BuyButton"},
    {"open EnergyLayer", "BuyEnergyButton"},
    {"open PopupUpgradeWorkShop", "UpgradeGoldButton"},
    {"open PopupBuyMoreSellSlot", "BuyButton"},
    {"open ProfileChangeNameLayer", "GoldButton"},
    {"open UpgradeCarLayer\ntap UpgradeToggle", "UpgradeCarButton"},
    {"open UpgradeCarLayer\ntap CustomizeToggle\nseconds 1\ntap FinishCell", "CashButton"},
};

class CheckoutJourney : public MenuJourney {
protected:
    // The lines run at once in the same game, so a journey can alternate between script and C++.
    // The script is named "way" whatever it holds; the SCOPED_TRACE of the callers tells the rows
    // apart.
    void Play(const std::string& lines) {
        std::istringstream script(lines);
        RunScript(Game, script, "way");
    }
    /// On the server, while the device does not know of it.
    void GiveMoney(int each) {
        ChangeOnServer([=](standin::Account& account) { account.Player->Cash = account.Player->Gold = each; });
    }
};

TEST_F(CheckoutJourney, WhoeverTheServerTurnsAwayForLackOfMoneyIsOfferedTheRest) {
    constexpr int rich = 90'000;
    Begin({.Level = 30, .Cash = rich, .Gold = rich, .Cars = {202}, .Parts = 20, .Maps = 2}, [](auto& account) {
        // A new account's first change of name has a FreeButton, so one earlier change is recorded
        // here for the row that needs GoldButton.
        account.Player->EnergyData->Amount = 3;
        account.Player->EnergyData->LastTimeGetEnergy = DateTime::UtcNow();
        account.Player->ChangeNameTimes = 1;
    });
    for (const auto& [way, button] : Purchases) {
        SCOPED_TRACE(way);
        Play(std::string(way) + "\nseconds 1");
        // The screen has opened with 90,000 of each on the device before the server's sums fall to
        // 1. Taking the money earlier could let the device learn of it and show another screen.
        GiveMoney(1);
        Go({button});
        Game.RunSeconds(1);
        EXPECT_TRUE(Driver::Visible("MissingText"));
        // One cash and one gold make 2: the device has taken over the server's sums, and the
        // refused purchase has cost nothing.
        EXPECT_EQ(Player().Cash + Player().Gold, 2);
        ExpectAgreement(Game);

        Play("open MainPvPLayer\nseconds 1");
        GiveMoney(rich);
        // The server's money is back, but the device still counts 2 until this has finished.
        // Without the wait the next row could open its screen as a poor player.
        const auto refill = DataManagerStatic::CatchUpWithServer();
        Game.WaitUntil("the money", [&] { return refill.IsDone(); });
    }
}

TEST_F(CheckoutJourney, WhoeverTapsAgainAndLeavesWhileNobodyAnswersAgreesWithTheServerAndCanBuyMore) {
    Begin({.Level = 30, .Cash = 900'000, .Gold = 900'000, .Cars = {202}, .Parts = 20, .Maps = 2}, [](auto& account) {
        account.Player->EnergyData->Amount = 3;
        account.Player->EnergyData->LastTimeGetEnergy = DateTime::UtcNow();
        account.Player->ChangeNameTimes = 1;
    });
    for (const auto& [way, button] : Purchases) {
        SCOPED_TRACE(way);
        Play(std::string(way) + "\nseconds 1\nlose replies");
        // The place is looked up once, before the first tap, so that the second lands on the same
        // spot even if the button has gone by then.
        const auto place = Game.PlaceOf(button);
        for (int tap = 0; tap < 2; ++tap) {
            Game.Hold(place, 0);
            Game.RunSeconds(0.5);
        }
        Game.PressBack();
        Play("seconds 30\nlose nothing\nseconds 10");
        ExpectAgreement(Game);

        Play("open MainPvPLayer\nseconds 1\n" + std::string(way) + "\nseconds 1");
        const auto money = Player().Cash + Player().Gold;
        const bool isOnSale = static_cast<bool>(Driver::Visible(button));  // The only car in view has been sold.
        if (isOnSale) Go({button});
        Game.RunSeconds(2);
        // The sum of both currencies serves rows that cost either. It has to change if the button
        // was there to tap, and to stay as it was if not.
        EXPECT_EQ(Player().Cash + Player().Gold != money, isOnSale);
        ExpectAgreement(Game);
        Play("open MainPvPLayer\nseconds 1");
    }
}

TEST_F(CheckoutJourney, SoIsWhoeverBuildsTheirShowroom) {
    Begin({.Level = 30, .ShowRoomMoney = 9'000, .Cars = {202}});
    Play("tap MoreButton\n seconds 1\n tap Showroom\n wait OkButton 60\n seconds 1\n tap OkButton\n seconds 2");
    Play("tap-slot 2\n wait Boulder\n seconds 1\n tap Boulder\n tap EquipButton\n wait-gone EquipButton");
    Play("seconds 2\n tap IncomeButton\n seconds 1\n tap ActiveAll\n seconds 2\n back\n seconds 1\n tap ShopButton");
    // The device has already shown the older, higher sum when the server's falls to 1, so the
    // refusal has to come from the server and leave that 1 untouched.
    ChangeOnServer([](auto& account) { account.Player->ShowRoomMoney = 1; });
    Play("tap LevelButton\n wait-text \"NOT ENOUGH\"\n back\n wait LevelButton\n agree");
    EXPECT_EQ(Player().ShowRoomMoney, 1);
}

}  // namespace
}  // namespace driver
