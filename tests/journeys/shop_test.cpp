// What can go wrong between a player's gold and a chest, against the stand-in server.

#include <gtest/gtest.h>

#include "data/config/car_queries.h"
#include "data/config/chest_queries.h"
#include "data/config/config_store.h"
#include "data/config/shop_queries.h"
#include "data/device/config.h"
#include "data/records/account/upload.h"
#include "data/records/account/version.h"
#include "data/records/chests/chest_config.h"
#include "data/records/chests/gacha_config.h"
#include "data/records/roots/car_config.h"
#include "data/records/shop/car_pack.h"
#include "data/records/shop/shop_cash.h"
#include "data/wire/protobuf_serializer.h"
#include "engine/core/copy.h"
#include "engine/gui/controls/button.h"
#include "engine/platform/files.h"
#include "engine/platform/input.h"
#include "engine/platform/platform.h"
#include "engine/render/graphics.h"
#include "menu/shared/item_popups/open.h"
#include "menu/shop/open.h"
#include "net/api/session.h"
#include "standin/game_server.h"
#include "tests/driver/menu_scene.h"
#include "tests/journeys/menu_journey.h"
#include "ui/popups/popup_ok_layer.h"

namespace driver {
namespace {

// Keeps the steps that the shop tests share. A test sets Maps first if it needs the banner, then
// calls EnterShop, and may change the loaded configuration before it opens a section or buys.
class ShopJourney : public MenuJourney {
protected:
    void EnterShop(int gold, bool downloadsByItself = true) {
        // The account reads Maps at this moment, so a later change of the field has no effect on
        // it. Both the account and the download setting are in place before the game launches.
        BeginWithAccount(Game, {.Level = 12, .Cash = 100, .Gold = gold, .Maps = Maps});
        Config::SetWifiDownload(downloadsByItself);
        LaunchIntoMenu(Game);
        OpenShop(ShopCashTabType::CHEST);
    }
    void OpenShop(ShopCashTabType section) {
        ShowShopCashLayer({section});
        Game.RunSeconds(1);
    }
    void FlipAndClose() {
        Game.Tap("FlipCardsButton");
        Game.Tap("TabToContinuteButton");
        Game.RunSeconds(2);
    }
    static constexpr std::string_view CarChest = "600";  ///< The price of one.
    // The same price as the text above, which is what the tests tap. The two have to change
    // together.
    static constexpr int CarChestPrice = 600;
    int Maps = 1;  ///< From the second one on, the shop has its banner.
};

TEST_F(ShopJourney, AChestIsBoughtOnceAndCostsNothingWithoutTheServersYes) {
    EnterShop(1'000);
    // From here on the proxy answers in the server's place, with 502 for whatever the game asks.
    // An empty function, as assigned below, lets the server speak for itself again.
    Game.Server().Proxy = [](const standin::HttpCall&) { return standin::HttpAnswer{502}; };
    Game.Tap(CarChest);
    Game.RunSeconds(20);
    EXPECT_EQ(Player().Gold, 1'000);
    Go({"RetryBtn"});
    Game.Server().Proxy = {};
    Game.RunSeconds(15);  // By then the game has found the server again, and knows what it has done.

    // Counted after the failed attempt, so the cars + 1 below belongs to the purchase that
    // follows.
    const int cars = Player().CarDatas.Count();
    // The second tap must not buy again: 1000 - 600 leaves 400, with one more car.
    TapTwice(CarChest);
    FlipAndClose();
    EXPECT_EQ(Player().Gold, 1'000 - CarChestPrice);
    EXPECT_EQ(Player().CarDatas.Count(), cars + 1);
    ExpectAgreement(Game);
}

TEST_F(ShopJourney, AnOpenGameLoadsTheDesignThatTheServerHasStartedWith) {
    EnterShop(1'000);
    constexpr auto NewToken = [] {
        ApiManager::ForgetAccessToken();  // As the server does when it starts.
        ApiManager::GetAccessToken();
    };
    NewToken();
    Game.RunSeconds(3);
    EXPECT_TRUE(IsPopupOkFree()) << "It has the same design";

    // A deep copy, because a change to the loaded configuration itself would show in the game
    // without any download and prove nothing.
    const auto design = DeepCopy(ConfigData::GetConfigData());
    design->ChestConfig->ChestItems.Find([](const auto& chest) { return chest->Price == CarChestPrice; })->Price = 777;
    const auto publish = [&](const char* version) {
        // The version is what tells the game that the design is another one, so each publication
        // gets a new text.
        design->VersionConfig->dataVersion = version;
        Game.Server().Store().StoreUploadedFile(UploadFileType::ShareData, ProtobufSerializer::Serialize(design));
    };
    // The download is refused before the new design is published. The game therefore announces it
    // and fails to fetch it, and must not come back with the same notice within the 8 seconds
    // below.
    Game.Calls().Refuse("GetSharedData", 500);
    publish("dearer");
    NewToken();
    Game.Tap("OkButton");
    Game.RunSeconds(8);
    EXPECT_TRUE(IsPopupOkFree()) << "It is announced once";

    Game.Calls().Refuse("GetSharedData", 0);
    Game.RunSeconds(60);      // Then it is, once more.
    Game.Tap("CloseButton");  // It is no question.
    Game.RunSeconds(5);
    OpenShop(ShopCashTabType::CHEST);
    EXPECT_TRUE(Driver::Shows("777"));

    publish("later");
    constexpr double secondsOfStartUp = 5;  // So long it waits for the version.
    // Held for 5 + 1 = 6 seconds, the answer comes later than the game is ready to wait. After 5.5
    // seconds the start has gone on without the version, and the notice must still appear once the
    // answer is let through.
    Game.Calls().Hold("GetVersion", secondsOfStartUp + 1);
    Game.Restart();
    StartGame();
    Game.RunSeconds(secondsOfStartUp + 0.5);
    Game.Calls().Hold("GetVersion", 0);
    Game.Tap("OkButton");
}

TEST_F(ShopJourney, ASaleOfCashAsksForWhatItCharges) {
    EnterShop(33);
    const auto pack = ConfigData::GetCashPackShop().First();
    // Set before the section opens, so that its button already shows the reduced price. Of 33
    // gold, 32 are charged and 1 is left.
    pack->SalePercent = 20;
    OpenShop(ShopCashTabType::CASH);
    TapTwice("32");
    Game.Tap("OkBtn");
    Game.RunSeconds(3);
    EXPECT_EQ(Player().Gold, 1);
    EXPECT_EQ(Player().Cash, 100 + pack->GetRewardAmount());
    ExpectAgreement(Game);
}

TEST_F(ShopJourney, ALegendaryCarIsPresentedAndItsCardTellsMore) {
    EnterShop(10'000);
    // With a single quality in the table, each draw from this chest has to be legendary, and the
    // test does not depend on luck.
    ConfigData::GetChestItemById("1002")->GachaConfig->CarUnlockRateByQuality = {{Quality::Legendary, 100}};
    Game.Tap(CarChest);
    Game.Tap("FlipCardsButton");
    Game.Tap("OkButton");
    // Waits until the button can be reached but does not press it, so the card is still there to
    // be tapped.
    Game.PlaceOf("TabToContinuteButton");
    Game.RunSeconds(1);
    EXPECT_EQ(Player().CarDatas.Last()->Quality, Quality::Legendary);
    Game.Tap("CarCard");
    Game.RunSeconds(1);
    EXPECT_TRUE(Driver::Visible("PopupPackDetailCar"));
}

TEST_F(ShopJourney, TheLinesBelowAChestCountDownToWhatItGuarantees) {
    Maps = 2;
    EnterShop(100'000);
    // The rare weight is 1e12 times the epic one, so chance practically never yields an epic car.
    // When one comes, it is the guarantee that gave it. The banner's table below does the same
    // with legendary cars.
    ConfigData::GetChestItemById("1001")->GachaConfig->CarUnlockRateByQuality = {{Quality::Rare, 1e6f},
                                                                                 {Quality::Epic, 1e-6f}};
    auto& ofBanner = *ConfigData::GetChestItemById("4004")->GachaConfig;
    ofBanner.CarUnlockRateByQuality = {{Quality::Rare, 1e6f}, {Quality::Legendary, 1e-6f}};
    ofBanner.CarUnlockRateByMapForSpecialReward = {};
    // Buys ten at once and returns the last car received. A legendary car is presented first and
    // needs one more tap, which the caller has to announce with presentsCar.
    const auto openTen = [&](std::string_view price, bool presentsCar) {
        Game.Tap(price);
        Game.Tap("FlipCardsButton");
        if (presentsCar) Game.Tap("OkButton");
        Game.Tap("TabToContinuteButton");
        Game.RunSeconds(2);
        return Player().CarDatas.Last();
    };
    EXPECT_TRUE(Driver::Visible("LEGENDARY STAR CAR in 20"));
    // The first ten already end with a legendary car, yet the line goes on from 20 to 10. It
    // starts again at 20 only after the second ten, which bring car 303.
    EXPECT_EQ(openTen("10000", true)->Quality, Quality::Legendary);
    EXPECT_TRUE(Driver::Visible("LEGENDARY STAR CAR in 10"));
    EXPECT_EQ(openTen("10000", true)->Id, 303);
    EXPECT_TRUE(Driver::Visible("LEGENDARY STAR CAR in 20"));

    EXPECT_EQ(openTen("3000", false)->Quality, Quality::Rare);
    EXPECT_TRUE(Driver::Visible("EPIC CAR in 10"));
    EXPECT_EQ(openTen("3000", false)->Quality, Quality::Epic);
    EXPECT_TRUE(Driver::Visible("EPIC CAR in 20"));
    ExpectAgreement(Game);
}

TEST_F(ShopJourney, AChestThatIsOnOfferAgainCountsDownToItsPresentEnd) {
    Maps = 2;
    // Written before the game starts. The two periods of the same chest end ten days apart, so a
    // countdown of 6 days and 11 hours can only belong to the second: by then the first has long
    // been over.
    Files::Write(Platform::PersistentFolder() / "remote_config.json", R"({"BannerChestData": [
        {"ChestId": "4004", "Start": "2026-03-01", "End": "2026-03-08"},
        {"ChestId": "4004", "Start": "2026-03-10", "End": "2026-03-18"}]})");
    EnterShop(1'000);
    EXPECT_TRUE(Driver::Shows("6d:11h"));
}

TEST_F(ShopJourney, ItIsDrawnInAHundredCallsWhereverItIsScrolled) {
    Maps = 2;
    EnterShop(1'000);
    // The setting is static and outlives this test's game, which is why it is taken back below.
    Graphics::SetDrawsWithoutWindow(true);
    int most = 0;
    Input::PostPointerDown({270, 750});
    // Sixty steps of 10 lead from 750 to 150, where the pointer is lifted. One frame runs after
    // each step, so the highest number of draw calls is taken over the whole way.
    for (int step = 1; step <= 60; ++step) {
        Input::PostPointerMove({270, 750 - 10 * step});
        Game.RunFrames();
        most = std::max(most, Graphics::Statistics().DrawCalls);
    }
    Input::PostPointerUp({270, 150});
    // The list may still be moving after the release, so these frames count too.
    for (int frame = 0; frame < 60; ++frame) {
        Game.RunFrames();
        most = std::max(most, Graphics::Statistics().DrawCalls);
    }
    Graphics::SetDrawsWithoutWindow(false);
    // Without a lower limit, a shop that draws nothing at all would pass.
    EXPECT_GT(most, 10);
    EXPECT_LE(most, 100);
}

TEST_F(ShopJourney, WhatIsMissingOnTheDeviceIsDownloadedOnTheWayToThePurchase) {
    EnterShop(1'000, false);
    Game.Tap(CarChest);
    Game.PlaceOf("DownloadBtn");
    Game.RunSeconds(1);
    Game.Tap("DownloadBtn");
    // Agreeing to the download must not cost anything yet. The gold goes with the purchase that
    // follows it.
    EXPECT_EQ(Player().Gold, 1'000);
    Game.Tap("DownloadSuccessBtn");
    FlipAndClose();
    EXPECT_EQ(Player().Gold, 1'000 - CarChestPrice);
    ExpectAgreement(Game);
}

TEST_F(ShopJourney, ACarThatIsNotOnTheDeviceIsDownloadedOnTheWayToItsPurchase) {
    EnterShop(5'000, false);
    const auto pack = ConfigData::GetCarPackById(202);
    // The pack now holds a car that is not on the device, and a price of gold alone, which brings
    // up GoldButton.
    pack->CarData->Id = 306;
    pack->Price = New<Price>({.Gold = 10});
    ShowPopupCarPackInfoLayer(pack, false);
    Game.RunSeconds(1);
    Game.Tap("GoldButton");
    Game.PlaceOf("DownloadBtn");
    Game.RunSeconds(1);
    Game.Tap("DownloadBtn");
    Game.Tap("DownloadSuccessBtn");
    Game.Tap("OkButton");
    EXPECT_EQ(Player().CarDatas.Last()->Id, 306);
    ExpectAgreement(Game);
}

}  // namespace
}  // namespace driver
