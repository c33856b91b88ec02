// Cars and accessories bought, built and sold in their popups, against the stand-in server.

#include <gtest/gtest.h>

#include "data/config/car_queries.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/api/http_response.h"
#include "data/rules/economy/rewards.h"
#include "engine/gui/controls/button.h"
#include "menu/shared/item_popups/open.h"
#include "menu/shared/items/cars/car_data_object.h"
#include "net/store/economy/rewards.h"
#include "net/store/player.h"
#include "standin/game_server.h"
#include "tests/driver/menu_scene.h"
#include "tests/journeys/menu_journey.h"
#include "ui/layers/open_layer.h"

namespace driver {
namespace {

// Puts each test into the menu with a known account, from whose balances the sums below are
// reckoned. The game and the server each keep their own account, so every test ends with
// ExpectAgreement.
class ItemPopupJourney : public MenuJourney {
protected:
    ItemPopupJourney() {
        // The account must exist before the launch that signs in with it.
        BeginWithAccount(Game, {.Level = 12, .Cash = 30'000, .Gold = 300, .Parts = 8});
        EnterMenu();
    }

    // Kept apart from the constructor because a restarted game has to be brought into the menu
    // again.
    void EnterMenu() {
        LaunchIntoMenu(Game);
        QuickShowStack({LayerType::TopBarLayer, LayerType::BottomBarLayer}, ShowLayerType::Root);
    }

    void OpenPack(int id) {
        ShowPopupCarPackInfoLayer(ConfigData::GetCarPackById(id), false);
        Game.RunSeconds(1);
    }
};

TEST_F(ItemPopupJourney, ACarIsBoughtOnceAndARefusalLeavesTheButtonWorking) {
    OpenPack(202);
    // While a proxy is set, its answer stands in for the server's: here a refusal without data, so
    // nothing may be bought.
    Game.Server().Proxy = [](const auto&) {
        return standin::HttpAnswer{.JsonText = HttpResponse<>(ReturnCode::NotAllowed, nullptr, {}).ToJsonText()};
    };
    Game.Tap("CashButton");
    Game.RunSeconds(2);
    EXPECT_FALSE(Player().CarPackOwned.Contains(202));

    // An empty proxy lets requests through to the server again.
    Game.Server().Proxy = {};
    // The button is hit twice but may charge only once: 30,000 - 12,000 leaves 18,000, where two
    // purchases would leave 6,000.
    TapTwice("CashButton");
    Game.PlaceOf("OkButton");
    EXPECT_TRUE(Driver::Shows("BOULDER"));
    Game.Tap("OkButton");
    EXPECT_EQ(Player().Cash, 30'000 - 12'000);
    ExpectAgreement(Game);

    OpenPack(202);
    EXPECT_TRUE(Driver::Visible("PurchasedGO"));
    EXPECT_FALSE(Driver::Visible("CashButton"));
    ExpectAgreement(Game);
}

TEST_F(ItemPopupJourney, ACarForCashOpensTheNextForGold) {
    OpenPack(203);
    // Car pack 203 offers no price in gold until 202 is owned, which is why the loop below buys
    // them in that order.
    EXPECT_FALSE(Driver::Visible("GoldButton"));
    Game.PressBack();
    Game.RunSeconds(1);
    // Gold is raised on both sides, because the server and the running game hold separate accounts
    // that are compared at the end.
    ChangeOnServer([](auto& account) { account.Player->Gold = 700; });
    Player().Gold = 700;
    for (const auto& [pack, button] : {std::pair(202, "CashButton"), std::pair(203, "GoldButton")}) {
        OpenPack(pack);
        Game.Tap(button);
        Game.Tap("OkButton");
        Game.RunSeconds(1);
        EXPECT_TRUE(Player().CarPackOwned.Contains(pack));
    }
    // The first pack is paid in cash, so the whole difference of 650 gold is the price of the
    // second.
    EXPECT_EQ(Player().Gold, 50);
    ExpectAgreement(Game);
}

TEST_F(ItemPopupJourney, ACarForAdsComesWithTheLastOneAndOnlySomeCountInADay) {
    OpenPack(201);
    // With false the advert earns nothing, and the count stays at six.
    WatchAd("AdsButton", false);
    EXPECT_EQ(TextOf("AdsButton/Price"), "06/06");
    // Three adverts count in one day. After the third the label shows no number but a word, and
    // the button is blocked.
    for (const auto* const left : {"05/06", "04/06", "Tomorrow"}) {
        WatchAd("AdsButton");
        EXPECT_EQ(TextOf("AdsButton/Price"), left);
    }
    EXPECT_FALSE(CanPress("AdsButton"));
    ExpectAgreement(Game);

    Game.SkipHours(24);
    Game.Restart();
    EnterMenu();
    OpenPack(201);
    // The third advert did count although the label could not show it: 6 - 3 leaves 3 for the next
    // day, and the car comes with the last of them.
    EXPECT_EQ(TextOf("AdsButton/Price"), "03/06");
    for (int ad = 0; ad < 3; ++ad) WatchAd("AdsButton");
    Game.Tap("OkButton");
    EXPECT_TRUE(Player().CarPackOwned.Contains(201));
    ExpectAgreement(Game);
}

TEST_F(ItemPopupJourney, AnAccessoryIsSafeWhileItIsLockedAndIsThenSold) {
    // The handle and the count are taken first, to be compared with the state after the lock and
    // the sale.
    const auto accessory = Player().AccessoryDatas.First();
    const int count = Player().AccessoryDatas.Count();
    ShowPopupAccessoryDetail({accessory});
    Game.RunSeconds(1);
    Game.Tap("KeepSafe");
    Game.RunSeconds(1);
    EXPECT_TRUE(accessory->isLocked);
    EXPECT_FALSE(CanPress("SellButton"));
    ExpectAgreement(Game);

    // The same button takes the lock off again, without which the sale stays blocked.
    Game.Tap("KeepSafe");
    Game.RunSeconds(1);
    Game.Tap("SellButton");
    Game.RunSeconds(4);
    EXPECT_FALSE(Driver::Visible("SellButton"));
    EXPECT_EQ(Player().AccessoryDatas.Count(), count - 1);
    EXPECT_GT(Player().Cash, 30'000);
    ExpectAgreement(Game);
}

TEST_F(ItemPopupJourney, FragmentsThatArriveWhileTheBlueprintShowsMakeItsCar) {
    const auto design = ConfigData::GetCarById(203);
    // Built once, before the fragments arrive, so that the checks show whether an open popup
    // follows the player's data.
    const auto blueprint = New<BlueprintDataObject>(design, DataManagerStatic::PlayerData());
    ShowPopupBluePrintPreview(blueprint);
    Game.RunSeconds(1);
    EXPECT_FALSE(CanPress("OpenCarButton"));
    Game.Tap("ItemsButton");
    // The first side window is closed again, while the one behind MoreButton stays open as the
    // fragments come in.
    Game.Tap("CombatItemPanel/Window/Header/CloseButton");
    Game.Tap("MoreButton");
    Game.RunSeconds(1);

    // Two more than the car needs, so that building it must leave exactly two.
    const CarBlueprint fragments{.CarId = 203, .FragmentAmount = design->FragmentRequireAmount + 2};
    // The fragments go to the server and to the game separately; with only one of them the two
    // would disagree.
    ChangeOnServer([&](auto& account) { Rules::AddBlueprint(*account.Player, fragments); });
    DataManagerStatic::AddBlueprintData({New<CarBlueprint>(fragments)});
    EXPECT_EQ(blueprint->FragmentProgress.first, design->FragmentRequireAmount + 2);
    Game.PressBack();
    Game.RunSeconds(1);

    Game.Tap("OpenCarButton");
    Game.Tap("OkButton");
    EXPECT_EQ(Player().CarBlueprints.First()->FragmentAmount, 2);
    EXPECT_EQ(Player().CarDatas.Last()->Id, 203);
    ExpectAgreement(Game);
}

TEST_F(ItemPopupJourney, WithoutTheServersConsentNoCoverStaysAndEveryButtonWorksAgain) {
    const auto design = ConfigData::GetCarById(203);
    const CarBlueprint fragments{.CarId = 203, .FragmentAmount = design->FragmentRequireAmount};
    ChangeOnServer([&](auto& account) { Rules::AddBlueprint(*account.Player, fragments); });
    DataManagerStatic::AddBlueprintData({New<CarBlueprint>(fragments)});

    // Two different accessories, because the first may be gone by the time the popup with the lock
    // is opened.
    const auto parts = Player().AccessoryDatas.Slice(0, 2);
    // Each entry opens one popup and names the button that sends its request. All of them go
    // through the same two failures: a refusal, then a server that answers 503.
    const struct {
        std::function<void()> Open;
        std::string_view Button;
    } popups[] = {
        {[] { ShowPopupCarPackInfoLayer(ConfigData::GetCarPackById(202), false); }, "CashButton"},
        {[&] { ShowPopupAccessoryDetail({parts[0]}); }, "SellButton"},
        {[&] { ShowPopupAccessoryDetail({parts[1]}); }, "KeepSafe"},
        {[&] { ShowPopupBluePrintPreview(New<BlueprintDataObject>(design, DataManagerStatic::PlayerData())); },
         "OpenCarButton"},
    };
    const auto refuse = [](const auto&) {
        return standin::HttpAnswer{.JsonText = HttpResponse<>(ReturnCode::NotAllowed, nullptr, {}).ToJsonText()};
    };
    const auto die = [](const auto&) { return standin::HttpAnswer{.Status = 503}; };
    for (const auto& popup : popups) {
        SCOPED_TRACE(popup.Button);
        popup.Open();
        Game.RunSeconds(1);
        Game.Server().Proxy = refuse;
        Game.Tap(popup.Button);
        Game.WaitUntil("a word about it", [] { return Driver::Shows("Something went wrong"); });
        Game.RunSeconds(2);
        // The failure may leave a notice on top, which has to go before the button beneath is
        // examined.
        if (Driver::Visible("PopupNoInternetLayer")) Game.PressBack();
        Game.RunSeconds(1);
        const auto button = Driver::Visible(popup.Button)->Find<Button>();
        // A button that is no longer there is accepted; one that is still there must be usable
        // again.
        EXPECT_TRUE(!button || button->IsInteractable());

        Game.Server().Proxy = die;
        Game.Tap(popup.Button);
        // Long enough for the game to give up on its requests, after which no loading cover may
        // remain.
        Game.RunSeconds(40);
        EXPECT_FALSE(Driver::Visible("ResponseLoadingLayer"));
        if (Driver::Visible("OkButton")) Game.Tap("OkButton");  // It has been bought, and the server hears of it later.
        // Closes whatever notices are still up. The limit of three keeps a stubborn one from
        // looping forever; the check for the menu below would then show it.
        for (int notices = 0; notices < 3 && Driver::Visible("Dimmer"); ++notices) {
            Game.PressBack();
            Game.RunSeconds(1);
        }
        Game.Server().Proxy = {};
        Game.RunSeconds(15);  // The game finds the server back.
        Game.PlaceOf("Campaign");
    }
    Game.Restart();  // What was done without the server reaches it now.
    EnterMenu();
    ExpectAgreement(Game);
}

}  // namespace
}  // namespace driver
