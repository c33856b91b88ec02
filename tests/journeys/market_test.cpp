// Buying and selling on the players' market by taps, against the stand-in server and its residents.

#include <gtest/gtest.h>

#include "data/config/car_queries.h"
#include "data/device/config.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/api/api_list.h"
#include "data/records/cars/car_data.h"
#include "data/records/player/player_data.h"
#include "engine/gui/text/text.h"
#include "engine/platform/device.h"
#include "engine/scene/scene.h"
#include "menu/market/browse/listing_cell.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "standin/game_server.h"
#include "standin/mailbox.h"
#include "standin/market/books.h"
#include "tests/driver/account.h"
#include "tests/driver/conductor.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/race_run.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

class MarketJourney : public testing::Test {
protected:
    MarketJourney() { Log::SetLevel(LogLevel::Silent); }
    void TearDown() override { Game.Finish(); }

    void Begin(const AccountWishes& wishes) {
        BeginWithAccount(Game, wishes);
        LaunchIntoMenu(Game);
    }
    void OpenMarket() {
        Game.Tap("MoreButton");
        Game.Tap("Market");
        Game.PlaceOf("CarsButton");
    }
    /// Taps them one after the other, each once the last one's movement is over.
    void Go(std::initializer_list<std::string_view> targets) {
        for (const auto target : targets) {
            Game.Tap(target);
            Game.RunSeconds(0.8);
        }
    }
    void Offer(std::string_view tab, int gold) {
        Go({"SELL SOMETHING", tab, "InventoryCell", "PriceField"});
        Game.Type(std::to_string(gold));
        Go({"ListButton", "PopupListingOptions/ConfirmButton"});
        Game.WaitUntil("the offer", [] { return !Driver::Visible("PopupListingOptions"); });
    }

    Shared<standin::Account> Account() {
        const auto id = Game.Server().Store().AccountsOf(Config::Current().DeviceId).front();
        return Game.Server().Store().Load(id);
    }
    static PlayerData& Player() { return *DataManagerStatic::PlayerData(); }

    test::TemporaryFolder Data;
    Driver Game{{.Game = {.DataFolder = Data.Path()}}};
};

TEST_F(MarketJourney, ALonePlayerBuysACarWithItsPartsRacesItAndSellsAPart) {
    Begin({.Level = 7, .Gold = 3000, .Parts = 6, .IsWelcome = true});
    OpenMarket();
    Go({"CarsButton", "ListingCell"});
    EXPECT_LT(Scenes::FindAll<menu::MarketLayer_PurchaseAll_Item>().size(), 14u) << "a screenful of cells";
    while (!Driver::Visible("ItemInfoGO")) Go({"ButtonNext"});
    Go({"CompareButton", "SkillsTab", "CloseButton", "BuyButton", "ConfirmButton"});
    Game.Tap("GarageButton");
    Game.WaitUntil("the car's screen", [] { return static_cast<bool>(Driver::Visible("UpgradeCarLayer")); });
    ASSERT_EQ(Player().CarDatas.Count(), 2);
    const auto car = Player().CarDatas.Last();
    EXPECT_FALSE(DataManagerStatic::GetListAccessoryEquipOnCar(car->InstanceID).IsEmpty());
    Go({"RACE WITH IT"});
    EXPECT_TRUE(DataManagerStatic::IsCarEquipped(car->InstanceID));
    ExpectAgreement(Game);

    Game.PressBack();
    Game.Tap("SellTab");
    Offer("PartTab", 3);
    Game.SkipHours(0.1);
    Game.PlaceOf("SellTab/SoldDot");
    Game.Server().Proxy = [&](const standin::HttpCall& call) {
        constexpr int badGateway = 502;
        return call.Route == ApiList::ClaimCurrencyFromSoldItem ? standin::HttpAnswer{badGateway}
                                                                : Game.Server().Answer(call);
    };
    Go({"SOLD!"});
    Game.RunSeconds(4);
    EXPECT_TRUE(Driver::Shows("SOLD!")) << "the gold still lies there";
    Game.Server().Proxy = {};
    Game.WaitUntil("the empty slot", [] { return !Driver::Shows("SOLD!"); });
    Game.RunSeconds(1.5);  // Trades do not follow each other faster.
    Go({"BUY THIS SLOT", "PopupBuyMoreSellSlot/BuyButton"});
    Go({"HistoryTab"});
    EXPECT_TRUE(Driver::Shows(ConfigData::GetCarById(car->Id)->Name.Str()));
    Go({"Sales"});
    EXPECT_TRUE(Driver::Visible("Trade"));
    const auto mails = standin::Mailbox::Of(Game.Server().Store(), DataManagerStatic::AccountID());
    EXPECT_TRUE(mails.Any([](const auto& mail) { return mail->mailType == MailType::MarketItemSoldSuccess; }));
    ExpectAgreement(Game);

    Go({"BackButton", "Campaign", "StartMapButton", "PlayButton"});
    WaitForRace(Game);
    EXPECT_TRUE(FinishRace(Game, {.Play = true}).Finished);
    ReadResults(Game);
    ExpectAgreement(Game);
}

TEST_F(MarketJourney, WhatNobodyBuysIsOfferedAgainAndComesBackWithItsParts) {
    BeginWithAccount(Game, {.Level = 7, .Gold = 500, .Cars = {101}});
    Game.Server().InstallDesign();
    const auto account = Account();
    const auto car = account->Player->CarDatas.Last()->InstanceID;
    account->AddAccessory({.instanceId = "worn hood", .itemId = 10171, .carDataEquipId = car});
    account->AddAccessory({.instanceId = "worn spoiler", .itemId = 10141, .carDataEquipId = car});
    Game.Server().Store().Save(account);
    standin::MarketBooks(Game.Server().Store()).AddNews({.NickName = "<size=9>Eve", .ItemName = "Hood", .Price = 5});
    Game.Restart();
    LaunchIntoMenu(Game);
    OpenMarket();
    Game.RunSeconds(1);
    EXPECT_TRUE(Driver::Shows("<size=9>Eve")) << "what others have written is no markup";
    Go({"SellTab", "SELL SOMETHING", "InventoryCell", "PriceField"});
    Game.Type("450");
    Game.Server().Proxy = [&](const standin::HttpCall& call) {
        if (call.Route != ApiList::UnEquipAllAccessoryOnCar) return Game.Server().Answer(call);
        return standin::HttpAnswer{.JsonText = HttpResponse<>(ReturnCode::NotAllowed, nullptr, {}).ToJsonText()};
    };
    Go({"ListButton", "CancelButton"});
    EXPECT_FALSE(Driver::Visible("PopupListingOptions")) << "the parts would be sold against the player's will";
    Game.Server().Proxy = {};
    Go({"ListButton", "OkButton", "PopupListingOptions/ConfirmButton"});
    EXPECT_EQ(Player().CarDatas.Count(), 1);

    const auto waitUntilItExpires = [&] {
        Game.SkipHours(121);
        Go({"HistoryTab", "SellTab", "NOT SOLD"});
    };
    waitUntilItExpires();
    Go({"ExtendButton"});
    waitUntilItExpires();
    Go({"ModifyButton", "PriceField"});
    Game.Type("300");
    Go({"ListButton", "PopupListingOptions/ConfirmButton"});
    Game.RunSeconds(1);
    Go({"300", "UnlistButton", "OkButton"});
    Game.WaitUntil("the car", [] { return Player().CarDatas.Count() == 2; });
    EXPECT_EQ(DataManagerStatic::GetListAccessoryEquipOnCar(car).Count(), 2);
    EXPECT_EQ(Player().Gold, 500 - 3 * 10);
    Game.Restart();
    LaunchIntoMenu(Game);
    ExpectAgreement(Game);
}

TEST_F(MarketJourney, EachStepBackLeavesOnlyWhatWasOpenedLast) {
    Begin({.Level = 7, .Gold = 3000, .IsWelcome = true});
    OpenMarket();
    Go({"CarsButton"});
    struct Step {
        std::string_view Tap, Shows, ShowsAfterBack;
    };
    for (const auto& [tap, shows, after] : {Step{"SortMenu", "Option1", "ListingCell"},
                                            {"CatalogTab", "CatalogItem", "CarsButton"},
                                            {"CarsButton", "ListingCell", "CarsButton"}}) {
        Go({tap});
        EXPECT_TRUE(Driver::Visible(shows)) << tap;
        Game.PressBack();
        Game.RunSeconds(0.8);
        EXPECT_FALSE(Driver::Visible(shows)) << tap;
        EXPECT_TRUE(Driver::Visible(after)) << tap;
    }

    // A model's offers lie within the catalogue, whose tab leads back too.
    Go({"CarsButton", "CatalogTab", "Zenith"});
    EXPECT_TRUE(Driver::Visible("SortMenu"));
    Game.PressBack();
    Go({"Zenith", "CatalogTab"});
    EXPECT_TRUE(Driver::Visible("CatalogItem"));
}

TEST_F(MarketJourney, TheQuestionBeforeAPurchaseCountsThePartsThatGoWithTheCar) {
    Begin({.Level = 7, .Gold = 3000, .IsWelcome = true});
    OpenMarket();
    Go({"CarsButton", "ListingCell"});
    while (!Driver::Visible("ItemInfoGO")) Go({"ButtonNext"});
    const auto power = Driver::Visible("Figures/PowerTxt")->Find<Text>()->GetText();
    Go({"BuyButton"});
    const auto question = Driver::Visible("PopupConfirmTransactionLayer");
    EXPECT_EQ(question->FindDescendant("TextPower")->Find<Text>()->GetText(), power);
}

TEST_F(MarketJourney, TheDotStaysUntilTheLastSaleIsCollected) {
    Begin({.Level = 7, .Gold = 3000, .Parts = 6, .IsWelcome = true});
    OpenMarket();
    Game.Tap("SellTab");
    Offer("PartTab", 3);
    Game.RunSeconds(2);  // Trades do not follow each other faster.
    Offer("PartTab", 3);
    Game.SkipHours(0.2);
    for (const bool isLast : {false, true}) {
        Game.PlaceOf("SellTab/SoldDot");
        Go({"SOLD!"});
        Game.RunSeconds(3);
        EXPECT_EQ(static_cast<bool>(Driver::Visible("SellTab/SoldDot")), !isLast);
    }
}

TEST_F(MarketJourney, NothingThatGoesWrongStopsTheTrade) {
    Begin({.Level = 7, .Gold = 1, .Parts = 4, .IsWelcome = true});
    int sent = 0;
    bool losesReplies = false;
    Game.Server().Proxy = [&](const standin::HttpCall& call) {
        const auto answer = Game.Server().Answer(call);
        const bool isTrade = call.Route == ApiList::BuyItemFromMarket || call.Route == ApiList::SellItemToMarket;
        sent += isTrade ? 1 : 0;
        constexpr int badGateway = 502;
        return isTrade && losesReplies ? standin::HttpAnswer{badGateway} : answer;
    };
    OpenMarket();
    Go({"CarsButton", "ListingCell", "BuyButton", "ConfirmButton"});
    EXPECT_EQ(sent, 0);
    EXPECT_TRUE(Driver::Shows("NOT ENOUGH GOLD"));
    Game.PressBack();

    // The server sells the car, and the game hears of it at its fourth try.
    const auto account = Account();
    account->Player->Gold = Player().Gold = 5000;
    Game.Server().Store().Save(account);
    losesReplies = true;
    Go({"BuyButton", "ConfirmButton"});
    Game.RunSeconds(2);
    losesReplies = false;
    Go({"KeepButton"});
    EXPECT_EQ(Player().CarDatas.Count(), 2);
    ExpectAgreement(Game);
    Go({"ListingCell", "BuyButton", "ConfirmButton", "KeepButton"});
    EXPECT_EQ(Player().CarDatas.Count(), 3);

    Device::SetNetworkReachability(Reachability::None);
    Game.WaitUntil("the notice", [] { return Driver::Shows("NO CONNECTION"); });
    Game.RunSeconds(1);
    Game.PressBack();
    Game.PlaceOf("MoreButton");
    Game.RunSeconds(3);
    EXPECT_FALSE(Driver::Shows("NO CONNECTION"));
}

TEST_F(MarketJourney, OfflineEachTapIsAnsweredOnceAndNothingSeemsToBeGone) {
    Begin({.Level = 7, .Gold = 3000, .Parts = 6, .IsWelcome = true});
    OpenMarket();
    Game.Tap("SellTab");
    Offer("PartTab", 3);
    const auto count = [] { return Driver::Visible("SellPanel/Count")->Find<Text>()->GetText(); };
    const auto offers = count();
    Go({"PurchaseTab"});

    Device::SetNetworkReachability(Reachability::None);
    for (const auto* tap : {"CarsButton", "HistoryTab", "SellTab"}) {
        SCOPED_TRACE(tap);
        Go({tap});
        EXPECT_TRUE(Driver::Shows("NO CONNECTION"));
        Game.PressBack();
        Game.RunSeconds(1);
        EXPECT_FALSE(Driver::Shows("NO CONNECTION") || Driver::Visible("NoOffers") || Driver::Visible("NoTrades"));
    }
    EXPECT_EQ(count(), offers);
}

TEST_F(MarketJourney, AStandThatIsFirstOpenedOfflineFillsWhenTheConnectionIsBack) {
    Begin({.Level = 7});
    OpenMarket();
    Device::SetNetworkReachability(Reachability::None);
    Go({"SellTab"});
    Game.PressBack();
    Game.RunSeconds(1);
    EXPECT_TRUE(Driver::Shows("This needs a connection"));
    Device::SetNetworkReachability(Reachability::Lan);
    Game.PlaceOf("SELL SOMETHING");
    EXPECT_FALSE(Driver::Shows("This needs a connection"));
}

TEST(Market, ASaleBetweenPlayersShowsAtOnceAndOutlastsEverybodysRestart) {
    Conductor conductor;
    conductor.StartServer();
    for (const std::string name : {"Ann", "Bob"}) {
        conductor.AddPlayer(name);
        conductor.GiveAccount(name, {.Level = 7, .Gold = 500, .Cars = {101}});
    }
    const auto ann = conductor.AccountOf("Ann");
    const auto car = ann->Player->CarDatas.Last();
    car->CombatItemLevels.Clear();  // It has to show among all offers nevertheless.
    ann->AddAccessory({.instanceId = "worn hood", .itemId = 10171, .carDataEquipId = car->InstanceID});
    conductor.Server().Store().Save(ann);

    for (const std::string name : {"Ann", "Bob"}) conductor.Play(name, {"launch-menu", "tap MoreButton", "tap Market"});
    conductor.Play("Ann", {"tap SellTab", "tap \"SELL SOMETHING\"", "tap InventoryCell", "tap PriceField", "type 321",
                           "tap ListButton", "tap OkButton", "tap PopupListingOptions/ConfirmButton", "wait-text 321"});
    conductor.Play("Bob", {"tap CarsButton", "tap ListingCell", "tap SellDataDetailCar/BuyButton", "tap ConfirmButton",
                           "tap KeepButton"});
    conductor.Play("Ann", {"wait-text SOLD!", "wait SoldDot"});
    for (const std::string name : {"Ann", "Bob"}) conductor.ExpectAgreement(name);

    for (const std::string name : {"Ann", "Bob"}) conductor.Kill(name);
    conductor.StartServer();
    for (const std::string name : {"Ann", "Bob"}) {
        conductor.AddPlayer(name);
        conductor.Play(name, {"launch-menu"});
        conductor.ExpectAgreement(name);
    }
    const auto bob = conductor.AccountOf("Bob");
    EXPECT_EQ(bob->Player->CarDatas.Count(), 3);
    const auto bought = bob->Player->CarDatas.Last()->InstanceID;
    EXPECT_TRUE(bob->Player->AccessoryDatas.Any([&](const auto& part) { return part->carDataEquipId == bought; }));
}

}  // namespace
}  // namespace driver
