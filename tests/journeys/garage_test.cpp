// The player's cars, from the garage's lists to the home, a race and back.

#include <gmock/gmock.h>

#include "data/config/car_queries.h"
#include "data/config/chest_queries.h"
#include "data/device/config.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "data/records/chests/gacha_config.h"
#include "data/rules/economy/rewards.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/screen_reader.h"
#include "engine/platform/device.h"
#include "engine/platform/files.h"
#include "engine/scene/scene.h"
#include "menu/garage/car_garage_item.h"
#include "menu/stand/cameras/car_gara_camera.h"
#include "menu/stand/holder/car_garage_holder.h"
#include "menu/stand/pictures/screen_shot_camera.h"
#include "net/download/download_bundle_helper.h"
#include "net/download/download_manager.h"
#include "net/store/garage/cars.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/script.h"
#include "tests/journeys/menu_journey.h"

namespace driver {
namespace {

class GarageJourney : public MenuJourney {
protected:
    static Shared<CarData> CarOf(int design) {
        return Player().CarDatas.Find([=](const auto& car) { return car->Id == design; });
    }
    static Shared<CarData> Equipped() { return DataManagerStatic::CarDataEquip(); }
    static bool IsLit(std::string_view dot) { return !!Driver::Visible(dot); }
};

TEST_F(GarageJourney, TheChosenCarStandsAtTheHomeAndRacesAsItLooks) {
    Begin({.Level = 12, .Cars = {201, 303}}, [](auto& account) {
        const auto bison = account.Player->CarDatas[1];
        bison->BodySurfaceId = 20105;
        bison->DecalId = 20102;
        account.Player->BodySurfaceOwned.Add(20105);
        account.Player->DecalOwned.Add(20102);
        const auto spoiler =
            account.AddAccessory({.itemId = 20143, .carDefaultId = 201, .Type = AccessoryType::Spoiler});
        spoiler->carDataEquipId = bison->InstanceID;
    });
    Go({"Garage", "OwnerView", "FilterBtn", "Pickup", "ApplyButton"});
    EXPECT_FALSE(Driver::Shows("Nova"));
    EXPECT_TRUE(Driver::Visible("CarIconImg/CarPaint")) << "It is painted, though nobody has photographed it yet.";
    Go({"CarRow", "EquipButton", "Home"});
    EXPECT_EQ(Equipped()->Id, 201);
    EXPECT_EQ(menu::CarGarageHolder::Instance()->ShownCar()->Id, 201);

    const auto pivot = Scenes::Find<menu::CarGaraCamera>()->GetTransform();
    const auto before = pivot->LocalEulerAngles().y;
    Game.Drag({150, 500}, {400, 500}, 0.4);
    Game.RunSeconds(1);
    EXPECT_GT(std::abs(pivot->LocalEulerAngles().y - before), 10);

    Go({"Campaign", "StartMapButton"});
    const auto car = RaceWithShownCar();
    EXPECT_EQ(car->BaseModel, "Pickup_Bison");
    EXPECT_EQ(car->BodySurfaceId, 20105);
    EXPECT_EQ(car->DecalId, 20102);
    EXPECT_TRUE(car->Accessories.Contains("Pickup_Bison_Spoiler_3"));
}

TEST_F(GarageJourney, AProfileShowsItsCarAlsoWhenTheHomesHasBeenDownloadedMeanwhile) {
    const auto shownAfter = [this](const char* commands) {
        std::istringstream script(commands);
        RunScript(Game, script, "journey");
        const auto car = menu::CarGarageHolder::Instance()->ShownCar();
        return car ? car->Id : 0;
    };
    EXPECT_EQ(shownAfter(R"(
        account 30 cars 102,306 drives 306
        hold-answers bundles 4.5
        start
        wait PvpButton
        open ProfileLayer
        tap Vesper
        seconds 15
    )"),
              102);
    EXPECT_TRUE(net::DownloadBundleHelper::HasCarInBundle(306));
    EXPECT_EQ(shownAfter("back\n seconds 1\n back\n seconds 3"), 306);
}

TEST_F(GarageJourney, CarsAreBoughtForCashAndForGoldAndMadeFromBlueprintsAndSoldEachOnce) {
    Begin({.Level = 30, .Cash = 90'000, .Gold = 500, .Maps = 1},
          [](auto& account) { Rules::AddBlueprint(*account.Player, {.CarId = 104, .FragmentAmount = 23}); });
    const int cars = Player().CarDatas.Count();
    const auto scrollTo = [&](std::string_view target) {
        for (int drags = 0; drags < 20 && !Driver::Visible(target); ++drags) {
            Game.Drag({270, 300}, {270, 500}, 0.3);
            Game.RunSeconds(1);
        }
    };
    const auto buy = [&](std::string_view price) {
        scrollTo(price);
        TapTwice(price);
        Go({"OkButton"});
    };
    Go({"Garage", "PackCarTab"});
    buy("3,500");
    buy("300");
    EXPECT_EQ(Player().Cash, 90'000 - 3'500);
    EXPECT_EQ(Player().Gold, 500 - 300);
    EXPECT_EQ(Equipped()->Id, 302);
    EXPECT_EQ(Player().CarDatas.Count(), cars + 2);
    ExpectAgreement(Game);

    Go({"BluePrintTab", "Merlin"});
    TapTwice("OpenCarButton");
    Go({"OkButton"});
    EXPECT_EQ(Player().CarDatas.Last()->Id, 104);
    EXPECT_EQ(Player().CarDatas.Count(), cars + 3);
    EXPECT_EQ(Player().CarBlueprints.First()->FragmentAmount, 3);

    const auto price = ConfigData::GetCarById(301)->CarPrices.GetOrDefault(CarOf(301)->Quality);
    const int cash = Player().Cash;
    Go({"CarOwnerTab", "Comet", "SellButton"});
    EXPECT_TRUE(Driver::Shows("You can't buy this car a second time."));
    TapTwice("ConfirmButton");
    Game.RunSeconds(3);
    EXPECT_FALSE(CarOf(301));
    EXPECT_EQ(Player().Cash, cash + price->Cash);
    Go({"PackCarTab"});
    scrollTo("BOUGHT BEFORE");
    EXPECT_TRUE(Driver::Visible("BOUGHT BEFORE"));
    RestartAndAgree();
}

TEST_F(GarageJourney, ACarThatIsBoughtWithoutANetworkArrivesLater) {
    Begin({.Level = 30, .Cash = 9'000, .Maps = 1});
    Go({"Garage", "PackCarTab"});
    Game.Drag({270, 300}, {270, 500}, 0.3);
    Game.RunSeconds(1);
    Device::SetNetworkReachability(Reachability::None);
    Go({"CashButton", "OkButton"});
    Game.RunSeconds(2);
    EXPECT_EQ(Player().Cash, 5'500);
    Device::SetNetworkReachability(Reachability::Lan);
    Game.Restart();
    LaunchIntoMenu(Game);
    EXPECT_EQ(Player().CarDatas.Count(), 2);
    ExpectAgreement(Game);
}

TEST_F(GarageJourney, ACarThatIsNotOnTheDeviceIsDownloadedAndThenDriven) {
    BeginWithAccount(Game, {.Level = 30, .Cars = {306}});
    Config::SetWifiDownload(false);
    LaunchIntoMenu(Game);
    Go({"Garage", "Suijin", "EquipButton"});
    EXPECT_EQ(Equipped()->Id, 101);
    Go({"DownloadBtn"});
    Go({"DownloadSuccessBtn"});
    EXPECT_EQ(Equipped()->Id, 306);
    ExpectAgreement(Game);
    Go({"Home"});
    EXPECT_EQ(menu::CarGarageHolder::Instance()->ShownCar()->Id, 306);
}

TEST_F(GarageJourney, TheHomesCarIsFetchedEverMoreRarelyAndNotAgainstThePlayersWish) {
    BeginWithAccount(Game, {.Level = 30, .Cars = {306}, .Drives = 306});
    Game.Calls().Refuse("hypercar_suijin", 503);
    LaunchIntoMenu(Game);
    const auto failures = std::make_shared<int>(0);
    DownloadManager::Instance()->DownloadError += [failures](const auto&) { ++*failures; };
    Game.RunSeconds(300);
    EXPECT_THAT(*failures, testing::AllOf(testing::Ge(4), testing::Le(14)));

    Game.Calls().Refuse("hypercar_suijin", 0);
    Config::SetCellularDownload(false);
    Device::SetNetworkReachability(Reachability::Carrier);
    Go({"Shop", "Home"});
    Game.RunSeconds(400);
    EXPECT_FALSE(DownloadBundleHelper::HasCarInBundle(306));
    Device::SetNetworkReachability(Reachability::Lan);
    Game.RunSeconds(5);
    EXPECT_EQ(menu::CarGarageHolder::Instance()->ShownCar()->Id, 306);
}

TEST_F(GarageJourney, ACarThatIsChosenOnTheWayToARaceRuns) {
    Begin({.Level = 12, .Cash = 9'000, .Cars = {303}});
    Go({"Campaign", "StartMapButton", "ChangeCarButton", "Nova", "EquipButton"});
    EXPECT_TRUE(Driver::Visible("UpgradeCarLayer"));
    EXPECT_EQ(RaceWithShownCar()->BaseModel, "HyperCar_Nova");
}

TEST_F(GarageJourney, ARowShowsItsOwnCarUntilItsPictureIsDamaged) {
    Begin({.Level = 12, .Cars = {303}});
    const auto picture = [&](int design) {
        Go({"Garage"});
        for (const auto& row : Scenes::FindAll<menu::CarGarageItem>()) {
            if (!row->CarData || row->CarData->Id != design) continue;
            for (const auto& image : row->FindAllInChildren<Image>()) {
                if (image->GetObject()->Name() == "CarIconImg") return image->GetSprite();
            }
        }
        throw Failure("The garage does not show the car");
    };
    const auto stock = picture(303);
    Go({"Nova", "DetailButton"});
    Game.RunSeconds(2);
    Go({"ExitButton"});
    const auto own = picture(303);
    EXPECT_NE(own, stock);
    EXPECT_EQ(picture(101), picture(101));

    const auto file = *menu::ScreenShotCamera::GetScreenShotPath(CarOf(303)->InstanceID.Str());
    Game.Restart();
    LaunchIntoMenu(Game);
    EXPECT_EQ(picture(303)->Source->Width(), 512);
    Files::Write(file, std::string_view("no picture"));
    Game.Restart();
    LaunchIntoMenu(Game);
    EXPECT_NE(picture(303)->Source->Width(), 512);
}

TEST_F(GarageJourney, AFilterThatIsLeftOpenDoesNotKeepTheBackKey) {
    Begin({.Level = 12});
    Go({"Garage", "FilterBtn"});
    Game.PressBack();
    Game.RunSeconds(1);
    EXPECT_FALSE(Driver::Visible("CarFilter"));
    EXPECT_TRUE(CanPress("DetailButton"));

    Go({"FilterBtn", "Campaign"});
    Game.PressBack();
    Game.RunSeconds(1);
    EXPECT_TRUE(Driver::Visible("PopupOkLayer")) << "It asks whether to quit.";
}

TEST_F(GarageJourney, WhatComesOutOfAChestIsMarkedUntilItHasBeenSeen) {
    Begin({.Level = 30, .Gold = 5'000, .Maps = 2});
    EXPECT_FALSE(IsLit("GarageNoti"));
    ConfigData::GetChestItemById("2001")->GachaConfig->GachaRandomRate[GachaRandomType::Blueprint] = 80;
    Go({"Shop"});
    Game.Drag({270, 300}, {270, 700}, 0.3);
    Game.RunSeconds(1);
    Game.Tap("300");  // For ten.
    for (const auto* const button : {"FlipCardsButton", "TabToContinuteButton", "FlipCardsButton"}) Game.Tap(button);
    Go({"TurningButton"});
    EXPECT_TRUE(Driver::Visible("BluePrintTitle")) << "The last cards lead there.";
    for (const auto* const dot : {"GarageNoti", "BluePrintTab/Noti", "AccessoryTab/Noti"})
        EXPECT_TRUE(IsLit(dot)) << dot;

    Go({"AccessoryTab"});
    EXPECT_FALSE(IsLit("BluePrintTab/Noti"));
    EXPECT_TRUE(IsLit("GarageNoti"));
    for (const auto& type : {"FrontBumper", "RearBumper", "Fender", "Spoiler", "Rim", "Engine", "Hood", "Skirt"})
        Go({std::string("Types/") + type});
    EXPECT_FALSE(IsLit("AccessoryTab/Noti"));
    EXPECT_FALSE(IsLit("GarageNoti"));
    ExpectAgreement(Game);
}

}  // namespace
}  // namespace driver
