// The way to a campaign race and back, by taps against the stand-in server.

#include <filesystem>

#include <gmock/gmock.h>

#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "data/records/race/race_level.h"
#include "data/records/shop/energy.h"
#include "engine/core/application.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/platform/preferences.h"
#include "net/store/player.h"
#include "race/session/game_play_manager.h"
#include "race/vehicle/base_car_controller.h"
#include "services/user/user_data.h"
#include "standin/game_server.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/race_run.h"
#include "tests/journeys/menu_journey.h"
#include "tests/support/game/analytics_lines.h"
#include "tests/support/game/campaign_progress.h"

namespace driver {
namespace {

// Begin prepares an account, Go taps its way through the screens, and most tests end with
// ExpectAgreement, so that what the game shows is also held against the server's account.
class CampaignJourney : public MenuJourney {
protected:
    /// The same device, without anything that the game has saved there.
    void Reinstall() {
        // The game restarts before its files go, so the next launch is the first to find the
        // folder empty. The three names that are kept belong to the device and the test setup, not
        // to the player's save.
        Game.Restart();
        for (const auto& file : Files::InFolder(Platform::PersistentFolder())) {
            const auto name = file.filename();
            if (name != "device-id" && name != "server" && name != "in-use") std::filesystem::remove_all(file);
        }
        Preferences::DeleteAll();
    }
    /// At the popup that asks for more power. The car has its highest level and is not made for the map.
    void BeginWithTheWrongCar(std::vector<int> otherCars = {}) {
        // The 300 gold is just what the chest of cars costs: the test that opens it ends with
        // none.
        Begin({.Level = 30, .Cash = 90'000, .Gold = 300, .Cars = std::move(otherCars), .Maps = 3, .IsMaxed = true});
        Go({"Campaign", "StartMapButton", "PlayButton"});
    }
    static std::vector<std::string> PowerActions() {
        std::vector<std::string> actions;
        for (const auto& line : test::AnalyticsLines("combat_power_noti_action"))
            actions.push_back(line["action"].ToString());
        // ToString gives JSON text, so the strings keep their quotation marks, and the tests have
        // to expect them too.
        return actions;
    }
    /// From the home, and back to the map.
    void RaceNextStage() {
        Go({"Campaign", "StartMapButton"});
        Go({Driver::Visible("ReplayButton") ? "ReplayButton" : "PlayButton"});  // Again, after a defeat.
        WaitForRace(Game);
        FinishRace(Game, {.Play = true});
        ReadResults(Game);
        Game.PlaceOf("StartMapButton");
        Game.RunSeconds(6);
    }
};

TEST_F(CampaignJourney, PlayAsksForEnergyThenForALighterCarThenForAStrongerOne) {
    Begin({.Level = 12, .Gold = 100, .Maps = 4, .IsLaden = true}, [](auto& account) {
        // With the clock set to now, no energy has grown back yet, so the account really begins
        // with nothing.
        account.Player->EnergyData->Amount = 0;
        account.Player->EnergyData->LastTimeGetEnergy = DateTime::UtcNow();
    });
    Go({"Campaign", "StartMapButton", "PlayButton"});
    WatchAd("WatchAdsButton");
    EXPECT_EQ(Player().EnergyData->Amount, 1);
    Go({"BuyEnergyButton"});
    // The ad gave 1 and the purchase gives 10 for 20 gold, hence 11 energy and 80 gold.
    EXPECT_EQ(Player().EnergyData->Amount, 11);
    EXPECT_EQ(Player().Gold, 80);
    Go({"CloseButton"});
    ExpectAgreement(Game);

    Go({"PlayButton"});
    // The popups come one after the other, weight first and power second. The assertions stop the
    // test here if one is missing, before it taps a button that is not there.
    ASSERT_TRUE(Driver::Visible("PopupSatisfyPayload"));
    Go({"ContinueButton"});
    ASSERT_TRUE(Driver::Visible("PopupSatisfyPowerLayer"));
    TapTwice("AnywayButton");
    WaitForRace(Game);
    Game.RunSeconds(2);
    // The race costs 2 of the 11. Paying twice would leave 7.
    EXPECT_EQ(Player().EnergyData->Amount, 9) << "A double tap pays once.";
    ExpectAgreement(Game);
}

TEST_F(CampaignJourney, ARaceThatCannotBeLoadedSaysSoAndCostsNothing) {
    Begin({.Level = 12});
    const int energy = Player().EnergyData->Amount;
    Go({"Campaign", "StartMapButton"});
    // The layout is spoilt only after the map is open, so the stage is chosen normally and fails
    // when it is loaded.
    UserData::RaceData()->Layout = "NoSuchLayout";
    // The driver has to know of the error before the tap that causes it.
    Game.ExpectError("NoSuchLayout");
    Go({"PlayButton"});
    Game.WaitUntil("word of it", [] { return Driver::Shows("The race could not be loaded"); });
    Game.RunSeconds(1);
    Go({"OkButton"});
    EXPECT_TRUE(CanPress("StartMapButton"));
    EXPECT_EQ(Player().EnergyData->Amount, energy);
    ExpectAgreement(Game);
}

TEST_F(CampaignJourney, EnergyIsSoldOnceWhileTheServerIsDead) {
    Begin({.Level = 12, .Gold = 100}, [](auto& account) {
        account.Player->EnergyData->Amount = 0;
        account.Player->EnergyData->LastTimeGetEnergy = DateTime::UtcNow();
    });
    Go({"Campaign", "StartMapButton", "PlayButton"});
    // From here on each request is answered with 503, so the purchase has to be settled on the
    // device alone.
    Game.Server().Proxy = [](const auto&) { return standin::HttpAnswer{.Status = 503}; };
    TapTwice("BuyEnergyButton");
    Game.RunSeconds(20);
    EXPECT_EQ(Player().EnergyData->Amount, 10);
    EXPECT_EQ(Player().Gold, 80);
    Go({"WatchAdsButton", "RetryBtn", "CloseButton"});
    EXPECT_EQ(Player().EnergyData->Amount, 10) << "an ad needs a connection";
    EXPECT_TRUE(CanPress("PlayButton"));

    Game.Server().Proxy = {};
    // The restart shows that the purchase was saved, and the agreement that the server has heard
    // of it since.
    Game.Restart();
    LaunchIntoMenu(Game);
    EXPECT_EQ(Player().Gold, 80);
    ExpectAgreement(Game);
}

TEST_F(CampaignJourney, TheCarThatAMapRecommendsIsBoughtOnTheWay) {
    BeginWithTheWrongCar();
    Go({"CashButton", "OkButton"});
    Game.RunSeconds(2);
    // A new car is added at the end of the list, so the last one is what was just bought.
    EXPECT_EQ(Player().CarDatas.Last()->Id, 103);
    EXPECT_THAT(PowerActions(), testing::Contains("\"buy car/car\""));
    ExpectAgreement(Game);
    EXPECT_EQ(RaceWithShownCar()->BaseModel, "Sport_Zenith");
}

TEST_F(CampaignJourney, TheScreenStaysCoveredWhileUpgradesMakeTheCarReady) {
    Begin({.Level = 12, .Cash = 50'000, .Maps = 1});
    Go({"Campaign", "StartMapButton", "PlayButton", "UpgradeButton", "UpgradeButton"});
    // The last tap does not go through Go, so that the watching begins right after it.
    Game.Tap("UpgradeButton");
    bool isCovered = true;
    Game.WaitUntil("the way to the race", [&] {
        // The condition is also the probe: it notes the cover at each check, and a single check
        // without it makes the result false for good.
        isCovered &= !!Driver::Visible("Dimmer");
        return Driver::Visible("PopupReadyToRaceLayer") && !Driver::Visible("PopupSatisfyPowerLayer");
    });
    EXPECT_TRUE(isCovered);
}

TEST_F(CampaignJourney, TheCarThatAMapRequiresIsChosenOnTheWay) {
    // The player already owns car 103, the one that the test above has to buy, so the popup can
    // offer a change.
    BeginWithTheWrongCar({103});
    Go({"ChangeButton"});
    Go({"EquipButton"});
    EXPECT_THAT(PowerActions(), testing::Contains("\"change car\""));
    EXPECT_EQ(RaceWithShownCar()->BaseModel, "Sport_Zenith");
}

TEST_F(CampaignJourney, AChestOfCarsIsOpenedOnTheWay) {
    BeginWithTheWrongCar();
    Go({"OpenChest"});
    Game.PlaceOf("FlipCardsButton");
    EXPECT_EQ(Player().Gold, 0);
    EXPECT_THAT(PowerActions(), testing::Contains("\"buy car/crate\""));
    ExpectAgreement(Game);
}

TEST_F(CampaignJourney, EnergyComesBackWhileTheGameIsInTheBackground) {
    Begin({.Level = 12}, [](auto& account) {
        account.Player->EnergyData->Amount = 3;
        account.Player->EnergyData->LastTimeGetEnergy = DateTime::UtcNow();
    });
    Game.RunSeconds(3);  // The server tells its time.
    Application::SetPaused(true);
    // A sixth of an hour is ten minutes. The energy goes from 3 to 5 in that time, one for each
    // five minutes.
    Game.SkipHours(1 / 6.);
    Application::SetPaused(false);
    Game.RunSeconds(2);
    EXPECT_EQ(Player().EnergyData->Amount, 5);
    EXPECT_TRUE(Driver::Shows("5/30"));
    Game.Restart();
    LaunchIntoMenu(Game);
    ExpectAgreement(Game);
}

TEST_F(CampaignJourney, ALostRaceCostsItsEnergyAndOpensNothing) {
    Begin({.Level = 12});
    Go({"Campaign", "StartMapButton", "PlayButton"});
    WaitForRace(Game);
    WaitForStartSignal(Game);
    // Slowed down only after the start signal, the player's car is sure to fall too far behind to
    // qualify.
    GamePlayManager::Instance()->CurrentPlayerCar->Machine->MaxSpeed.SetBaseStat(25);
    EXPECT_FALSE(FinishRace(Game).Qualified);
    ReadResults(Game);
    Game.PlaceOf("StartMapButton");
    Game.RunSeconds(6);
    EXPECT_EQ(UserData::LevelSelectedOnSection(), 0);
    // A defeat costs the same 2 energy as any other race, 28 being left of a full 30.
    EXPECT_EQ(Player().EnergyData->Amount, 28);
    ExpectAgreement(Game);
}

TEST_F(CampaignJourney, TheLastStageLeadsToTheNextMapAlsoOnAnotherDevice) {
    // All stages of the first map but its last are passed beforehand, so that one victory
    // completes the map.
    Begin({.Level = 12, .Cars = {303}, .Drives = 303},
          [](auto& account) { test::PassStagesBefore(*account.Player, 0, ConfigData::GetMaxMatchOnMap(0) - 1); });
    RaceNextStage();
    ASSERT_EQ(Player().CampaignProcess[0]->MatchProcessData.Count(), ConfigData::GetMaxMatchOnMap(0));
    EXPECT_EQ(UserData::MapSelectedOnSectionIndex(), 1);
    ExpectAgreement(Game);

    // The order matters. The first round starts from the save on the device, and the second wipes
    // that save, so there the progress can come only from the server.
    for (const bool isNewDevice : {false, true}) {
        isNewDevice ? Reinstall() : Game.Restart();
        LaunchIntoMenu(Game);
        if (Driver::Visible("Don't allow")) Go({"Don't allow"});  // Notifications, on a new device.
        Go({"Campaign"});
        EXPECT_EQ(UserData::MapSelectedOnSectionIndex(), 1);
        EXPECT_EQ(UserData::LevelSelectedOnSection(), 0);
        ExpectAgreement(Game);
    }
}

TEST_F(CampaignJourney, AMapIsPlayedToItsEndAndIntoTheNext) {
    Begin({.Level = 12, .Cars = {303}, .Drives = 303});
    Go({"Campaign"});
    for (int races = 0; UserData::MapSelectedOnSectionIndex() == 0; ++races) {
        // A lost race does not move the selection on, so the loop needs a limit. It allows three
        // races for each stage on average, which is 18 on a map of six stages.
        ASSERT_LT(races, 3 * ConfigData::GetMaxMatchOnMap(0));
        RaceNextStage();
    }
    EXPECT_EQ(Player().CampaignProcess[0]->MatchProcessData.Count(), ConfigData::GetMaxMatchOnMap(0));
    Game.RunSeconds(4);
    ExpectAgreement(Game);
}

TEST_F(CampaignJourney, AStarChestOutlastsADeadServerAndOpensOnce) {
    Begin({.Level = 12, .Maps = 1});
    // The first map is complete and the selection has moved past it, so the way to its chest leads
    // back.
    Go({"Campaign", "PreviousMapButton"});
    const auto isClaimed = [] { return Player().CampaignProcess[0]->IsClaimedReward; };
    Game.Server().Proxy = [](const auto&) { return standin::HttpAnswer{.Status = 503}; };
    Go({"StarChest"});
    Game.RunSeconds(20);
    // Unlike energy, a chest is not given out on the device's own word: it stays closed until the
    // server answers.
    EXPECT_FALSE(isClaimed());
    if (Driver::Visible("PopupNoInternetLayer")) Go({"CloseButton"});

    Game.Server().Proxy = {};
    Game.RunSeconds(15);  // By then the game has found the server again.
    // The double tap checks that the chest pays once. A second reward would show when the accounts
    // are compared.
    TapTwice("StarChest");
    Go({"OkBtn"});
    EXPECT_TRUE(isClaimed());
    Game.RunSeconds(4);
    ExpectAgreement(Game);
}

TEST_F(CampaignJourney, AStageCanBeRacedWhileTheServerIsDead) {
    Begin({.Level = 12, .Cars = {303}, .Drives = 303});
    // The server is dead before the restart, so the launch too has to manage with what the device
    // has saved.
    Game.Server().Proxy = [](const auto&) { return standin::HttpAnswer{.Status = 503}; };
    Game.Restart();
    LaunchIntoMenu(Game);
    RaceNextStage();
    EXPECT_EQ(UserData::LevelSelectedOnSection(), 1);

    Game.Server().Proxy = {};
    // The result of the race was known only to the device. After this launch the server has to
    // have it as well.
    Game.Restart();
    LaunchIntoMenu(Game);
    ExpectAgreement(Game);
}

}  // namespace
}  // namespace driver
