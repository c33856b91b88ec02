// Missions, daily gifts and the collection, against the stand-in server.

#include <sstream>

#include <gtest/gtest.h>

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/progression_queries.h"
#include "data/device/config.h"
#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "data/rules/cars/new_car.h"
#include "data/rules/player/daily_gifts.h"
#include "data/rules/player/quests.h"
#include "engine/gui/screen_reader.h"
#include "engine/platform/device.h"
#include "menu/progression/open.h"
#include "menu/shared/rewards/open.h"
#include "menu/shop/open.h"
#include "net/store/player.h"
#include "net/store/progress/quests.h"
#include "services/time/server_clock.h"
#include "standin/game_server.h"
#include "tests/driver/account.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/script.h"
#include "tests/support/temporary_folder.h"
#include "ui/layers/layer_manager.h"

namespace driver {
namespace {

// Plays with accounts made to order by taps and drags, and checks that device and server then hold
// the same progress. The base fixture starts the game with Begin, alters the server's copy of the
// account with Change and waits for screens to settle; the gift and mission fixtures add the taps
// their own screens need. A test that wants the device to know of a Change restarts the game, and
// one that wants the two to differ does not. ExpectAgreement compares them.
class ProgressionJourney : public testing::Test {
protected:
    ProgressionJourney() { Log::SetLevel(LogLevel::Silent); }
    void TearDown() override { Game.Finish(); }

    void Begin(const AccountWishes& wishes) {
        BeginWithAccount(Game, wishes);
        LaunchIntoMenu(Game);
    }
    // Edits the account in the server's store, not the device's copy. The running game goes on
    // with what it knew, until a restart loads the account again.
    void Change(const std::function<void(standin::Account&)>& change) {
        const auto account = Game.Server().Store().Load(DataManagerStatic::AccountID());
        change(*account);
        SaveUnnoticed(Game.Server(), account);
    }
    void RestartAndAgree() {
        ExpectAgreement(Game);
        Game.Restart();
        LaunchIntoMenu(Game);
        ExpectAgreement(Game);
    }
    static LayerType Screen() { return LayerManager::Instance()->GetLastStackLayerType().First(); }
    // The right layer on top is not enough while the stack is still showing; the wait ends when
    // both conditions hold, and 0.6 seconds more pass.
    void WaitForScreen(LayerType screen) {
        Game.WaitUntil(EnumName(screen),
                       [&] { return !LayerManager::Instance()->IsStackShowing() && Screen() == screen; });
        Game.RunSeconds(0.6);
    }

    // Declared before Game, whose initialiser takes the path; members are destroyed in reverse, so
    // the folder also outlives the game.
    test::TemporaryFolder Data;
    Driver Game{{.Game = {.DataFolder = Data.Path()}}};
};

class GiftJourney : public ProgressionJourney {
protected:
    /// A tap on a chest shows what it can hold, with the claim below that.
    void ClaimFromItsContents() {
        Game.Tap("FlareEffect");
        WaitForScreen(LayerType::PopupChestInfoLayer);
        // A drag towards larger y pulls up what lies below, so each one of 400 brings the claim
        // nearer until it can be seen.
        const auto list = ScreenReader::VisibleArea(Driver::Visible("Area"))->Center();
        while (!Driver::Visible("ClaimButton")) Game.Drag(list, list + Vector2(0, 400), 0.2);
        Game.RunSeconds(1);
        Game.Tap("ClaimButton");
    }
    /// Claims the day's gift, and sees all of it.
    void Claim() {
        const auto player = DataManagerStatic::PlayerData();
        // The gift follows the number of days claimed, not the calendar: after nine claims and a
        // missed day, the tenth gift is next. It is looked up before the claim, which raises that
        // count.
        const auto gifts = Rules::DailyGiftOf(*player, player->DailyGiftRewardDay.Count() + 1);
        const auto has = [&](RewardType type) {
            return gifts.Any([&](const auto& gift) { return gift->RewardType == type; });
        };
        if (gifts.First()->RewardType == RewardType::Chest) {
            ClaimFromItsContents();
        } else {
            Game.Tap("ClaimObject");
        }
        Game.PlaceOf("OkBtn");
        Game.RunSeconds(1);
        Game.Tap("OkBtn");
        if (has(RewardType::Car)) Game.Tap("OkButton");
        if (has(RewardType::Chest)) {
            Game.Tap("FlipCardsButton");
            Game.Tap("TabToContinuteButton");
        }
        // A new car is shown at home.
        WaitForScreen(has(RewardType::Car) ? LayerType::MainPvPLayer : LayerType::DailyGiftLayer);
        EXPECT_FALSE(Driver::Visible("ClaimObject"));
    }
};

TEST_F(GiftJourney, AMonthOfGiftsBringsTheCarOnceAndThenItsBackup) {
    constexpr int Month = 30;
    constexpr int MissedDay = 10;
    Begin({.Level = 12, .Gold = 0, .HasGift = true});
    WaitForScreen(LayerType::DailyGiftLayer);
    for (int day = 1; day <= Month + 1; ++day) {
        SCOPED_TRACE(day);
        // One day of the 31 goes unclaimed, which leaves the 30 claims counted after the loop.
        if (day != MissedDay) Claim();
        ExpectAgreement(Game);
        Game.SkipHours(24);
        if (day % 7 == 0) {
            Game.Restart();
            LaunchIntoMenu(Game);  // It opens with the gift.
        } else {
            // After a gift with a car the game is already at home, so Back is pressed only if the
            // gift layer is still on top.
            if (Screen() == LayerType::DailyGiftLayer) Game.PressBack();
            Game.Tap("Gift");
        }
        WaitForScreen(LayerType::DailyGiftLayer);
    }

    const auto player = DataManagerStatic::PlayerData();
    EXPECT_EQ(player->DailyGiftRewardDay.Count(), Month);
    // The car must not be owned twice; the 200 at the end of the sum below is its backup. With the
    // nine smaller amounts, 300 together, that asks for 500 from an account that began with no
    // gold.
    EXPECT_EQ(player->CarDatas.Count([](const auto& car) { return car->Id == 205; }), 1);
    // The second and sixth days' of each week, and the car's backup.
    EXPECT_GE(player->Gold, 15 + 20 + 25 + 30 + 30 + 30 + 40 + 50 + 60 + 200);
    RestartAndAgree();
}

TEST_F(GiftJourney, AChestClaimedTwiceAndOfflineIsOneToTheServerToo) {
    Begin({.Level = 12, .HasGift = true});
    Change([](standin::Account& account) {
        const int today = ConfigData::GetTotalDay();
        // Four earlier days are claimed, so the fifth gift is next. The count of five below is
        // these and one more, where two counted taps would give six.
        account.Player->DailyGiftRewardDay = {today - 6, today - 5, today - 4, today - 3};
    });
    Game.Restart();
    LaunchIntoMenu(Game);
    WaitForScreen(LayerType::DailyGiftLayer);
    Device::SetNetworkReachability(Reachability::None);
    // The place is taken once, as the button may be gone for the second tap; the test lets no time
    // run between the two.
    const auto place = Game.PlaceOf("ClaimObject");
    Game.Hold(place, 0);
    Game.Hold(place, 0);
    Game.PlaceOf("OkBtn");
    Game.RunSeconds(1);
    Game.Tap("OkBtn");
    Game.Tap("FlipCardsButton");
    Game.Tap("TabToContinuteButton");
    EXPECT_EQ(DataManagerStatic::PlayerData()->DailyGiftRewardDay.Count(), 5);

    Device::SetNetworkReachability(Reachability::Lan);
    Game.Restart();
    LaunchIntoMenu(Game);
    ExpectAgreement(Game);
}

class MissionJourney : public ProgressionJourney {
protected:
    void OpenMissions(std::string_view tab = "Daily") {
        ShowDailyMissionLayer();
        WaitForScreen(LayerType::DailyQuestLayer);
        if (tab != "Daily") Game.Tap(tab);
        Game.RunSeconds(0.5);
    }
    /// Taps the button beside a mission, which it scrolls to.
    void Press(std::string_view mission) {
        const auto list = *ScreenReader::VisibleArea(Driver::Visible("Quests"));
        const auto row = [&] {
            const auto name = Driver::Visible(mission);
            // A mission out of view gets a height of -1, so the loop drags on as if it lay further
            // down.
            return name ? ScreenReader::VisibleArea(name)->Center().y : -1;
        };
        // Drags until the row is above the lowest eighth of the list, five times at most. With a
        // list from y 200 and 800 high, a row at 250 is under the limit of 300, and a drag of 400
        // lifts it.
        for (int drags = 0; drags < 5 && row() < list.y + list.height / 8; ++drags) {
            Game.Drag(list.Center(), list.Center() + Vector2(0, list.height / 2), 0.4);
            Game.RunSeconds(1);
        }
        // The button is found by its place, not its name: in a list 800 wide, 100 in from the
        // right edge, at the height the row has after the drags. A hold of no length is a tap.
        Game.Hold({list.Max().x - list.width / 8, row()}, 0);
    }
};

TEST_F(MissionJourney, EachGoButtonLeadsToItsTask) {
    Begin({.Level = 12, .Cash = 5'000, .Gold = 500, .Maps = 1});
    const std::tuple<const char*, const char*, LayerType> ways[] = {
        {"Daily", "Finish 3 races", LayerType::CampaignHorizontalLayer},
        {"Daily", "Upgrade a car", LayerType::UpgradeCarLayer},
        {"Daily", "Refill your energy", LayerType::EnergyLayer},
        {"Daily", "Open the free chest in the shop", LayerType::ShopCashLayer},
        {"Weekly", "Buy or offer something on the market", LayerType::MarketLayer},
        {"Weekly", "Send 5 chat messages", LayerType::ChatLayer},
        {"Weekly", "Upgrade parts in the workshop", LayerType::WorkShopLayer},
        {"Weekly", "Give a car new paint, rims, glass or a decal", LayerType::GarageLayer},
        {"Weekly", "Open battle chests, which you win on Easy, Normal or Hard", LayerType::CampaignHorizontalLayer},
    };
    for (const auto& [tab, mission, screen] : ways) {
        SCOPED_TRACE(mission);
        OpenMissions(tab);
        Press(mission);
        WaitForScreen(screen);
        if (screen == LayerType::EnergyLayer || screen == LayerType::MarketLayer || screen == LayerType::ChatLayer)
            Game.PressBack();
        // One Back from the upgrade screen has to uncover the missions it was opened from. The
        // screens named in neither condition are left open, and OpenMissions is called from there.
        if (screen == LayerType::UpgradeCarLayer) {
            Game.PressBack();
            WaitForScreen(LayerType::DailyQuestLayer);
        }
    }
}

TEST_F(MissionJourney, AGoButtonLeadsToTheShowroomWhereTheMissionIsDone) {
    Begin({.Level = 30, .Cars = {201}, .IsWelcome = true});
    OpenMissions("Weekly");
    Press("Put a car on show in your showroom");
    Game.Tap("OkButton");
    std::istringstream script(
        "wait-gone OkButton\n tap-slot 0\n seconds 1\n tap Bison\n tap EquipButton\n seconds 3\n"
        "tap BackButton\n wait ProfileBlock 60\n wait-gone LoadingScreen\n seconds 2");
    RunScript(Game, script, "journey");
    OpenMissions("Weekly");
    EXPECT_TRUE(Driver::Visible("ClaimButton"));
    ExpectAgreement(Game);
}

TEST_F(MissionJourney, ARefusedClaimChangesNothingAndADoubleTapClaimsOnce) {
    Begin({.Level = 12, .Cash = 0, .Gold = 0});
    OpenMissions();
    const auto login = [](standin::Account& account) {
        return account.Quests->DailyQuestDatas.Find([](const auto& quest) { return quest->ID == 1; });
    };
    // Only the server now holds the login as not done; the device still offers the claim, which
    // has to be refused and leave its button in place.
    Change([&](standin::Account& account) { login(account)->CurrentProgress = 0; });
    Press("Log in");
    Game.RunSeconds(3);
    EXPECT_TRUE(Driver::Visible("ClaimButton"));

    Change([&](standin::Account& account) { login(account)->CurrentProgress = 1; });
    Press("Log in");
    Press("Log in");
    Game.RunSeconds(3);
    EXPECT_FALSE(Driver::Visible("ClaimButton"));
    EXPECT_TRUE(Driver::Shows("10"));
    ExpectAgreement(Game);
}

TEST_F(MissionJourney, AnAdWhoseMissionWasRefusedIsKeptForThatMissionAlone) {
    Begin({.Level = 12, .Maps = 1});
    OpenMissions();
    // The server is told that this mission has been claimed already, while the device still shows
    // it open; the claim after the ad is therefore refused.
    const auto useItems = Rules::ClaimedQuest({.QuestID = 4, .QuestType = static_cast<int>(QuestType::DailyQuest)});
    Change([&](standin::Account& account) { account.Quests->DailyQuestDatas.Add(useItems); });
    const auto skip = [this](const char* mission) {
        Game.RunSeconds(15);  // The next ad is ready then.
        Press(mission);
        Game.RunSeconds(1);
        return Driver::Visible("WatchAd");
    };
    EXPECT_TRUE(skip("Use 10 combat items"));
    Game.Tap("WatchAd");
    Game.WaitUntil("the refusal", [] { return Driver::Shows("Something went wrong"); });

    Change([](standin::Account& account) {
        account.Quests->DailyQuestDatas.RemoveAll([](const auto& quest) { return quest->IsClaimed; });
    });
    // Another mission still has to ask for an ad of its own, which shows that the kept one was not
    // spent on it.
    EXPECT_TRUE(skip("Win a race on Easy, Normal or Hard"));
    Game.Tap("CloseAd");
    Game.PressBack();
    OpenMissions();
    // Back at the first mission no ad is asked for, since the one watched before the refusal still
    // counts.
    EXPECT_FALSE(skip("Use 10 combat items"));
    Game.RunSeconds(3);
    EXPECT_TRUE(Driver::Shows("20"));
    ExpectAgreement(Game);
}

TEST_F(MissionJourney, TwoMilestonesComeWithOneTapAndEndAtMidnight) {
    Begin({.Level = 12, .Cash = 0, .Gold = 0});
    Change([](standin::Account& account) {
        account.CountForQuests(QuestKeyType::FinishRace, 3);
        account.CountForQuests(QuestKeyType::UseNitro, 10);
    });
    Game.Restart();
    LaunchIntoMenu(Game);
    OpenMissions();
    for (const auto* const mission : {"Finish 3 races", "Use nitro 10 times", "Log in"}) {
        Press(mission);
        Game.RunSeconds(3);
    }
    EXPECT_TRUE(Driver::Shows("50"));
    Game.Tap("Step1/Button");
    Game.Tap("OkBtn");
    Game.RunSeconds(3);
    // One tap has to pay both milestones, 250 and 500 on an account that began without cash; a
    // single one would leave less than 750.
    EXPECT_EQ(DataManagerStatic::PlayerData()->Cash, 250 + 500);
    ExpectAgreement(Game);

    const auto now = RequestResponeHandler::UtcNow();
    // Moves to the next midnight in UTC: at 21:30 that is 2.5 hours. The daily races then stand at
    // 0 of 3 again.
    Game.SkipHours((now.Date().AddDays(1) - now).TotalHours());
    Game.Restart();
    LaunchIntoMenu(Game);
    OpenMissions();
    EXPECT_TRUE(Driver::Shows("0/3"));
    ExpectAgreement(Game);

    // The weekly ones last until Sunday.
    const auto weeklyRaces = [] {
        const auto quests = DataManagerStatic::GetQuestData().Result();
        const auto races = DataManagerStatic::GetQuestDataByType(quests->WeeklyQuestDatas, 2);
        return races ? races->CurrentProgress : 0;
    };
    Change([](standin::Account& account) { account.CountForQuests(QuestKeyType::FinishRace, 3); });
    // Saturday is only there to let the loop begin; the true weekday is read after each skip. From
    // a Thursday it checks Friday and Saturday with progress, then Sunday without, and ends. It
    // takes one to seven rounds.
    for (auto day = DayOfWeek::Saturday; day != DayOfWeek::Sunday;) {
        Game.SkipHours(24);
        day = RequestResponeHandler::UtcNow().Weekday();
        Game.Restart();
        LaunchIntoMenu(Game);
        EXPECT_EQ(weeklyRaces() > 0, day != DayOfWeek::Sunday);
    }
    ExpectAgreement(Game);
}

TEST_F(ProgressionJourney, ACarFromAChestLightsUpInTheCollection) {
    Begin({.Level = 12, .Gold = 5'000, .Maps = 1});
    ShowShopCashLayer();
    WaitForScreen(LayerType::ShopCashLayer);
    Game.Tap("300");
    Game.Tap("FlipCardsButton");
    Game.Tap("TabToContinuteButton");
    WaitForScreen(LayerType::ShopCashLayer);
    const auto won = DataManagerStatic::PlayerData()->CarDatas.Last();
    const auto design = ConfigData::GetCarById(won->Id);

    ShowGalleryLayer();
    WaitForScreen(LayerType::GalleryLayer);
    Game.Tap(EnumName(design->Category));
    Game.RunSeconds(1);
    Game.Tap(design->Name.Str());
    WaitForScreen(LayerType::PopupGalleryCarDetailPreview);
    EXPECT_TRUE(Driver::Visible(EnumName(won->Quality) + "/LitGO"));

    // Read after the chest was paid for, so the comparison below sees the gallery's reward alone.
    const auto gold = DataManagerStatic::CurrentGold();
    Game.Tap("PopupGalleryCarDetailPreview/ClaimButton");
    Game.RunSeconds(3);
    EXPECT_GT(DataManagerStatic::CurrentGold(), gold);
    EXPECT_FALSE(Driver::Visible("PopupGalleryCarDetailPreview/ClaimButton"));
    ExpectAgreement(Game);
}

TEST_F(ProgressionJourney, ACarThatIsNotOnTheDeviceHasItsPictureAndIsDownloadedToWearAPart) {
    const auto part = [] {
        return ConfigData::GetAccessoryAllByCarIdInConfig().Find(
            [](const auto& each) { return each->Name == "Suijin Rim"; });
    };
    BeginWithAccount(Game, {.Level = 12});
    // Set between making the account and launching, so that it holds from the launch on. Begin
    // does both steps at once and leaves no room for this.
    Config::SetWifiDownload(false);
    LaunchIntoMenu(Game);
    Change([&](standin::Account& account) {
        account.AddAccessory({.itemId = part()->Id, .carDefaultId = part()->CarId, .Type = part()->Type});
    });
    Game.Restart();
    LaunchIntoMenu(Game);
    ShowPopupCarRewardLayer(CarHelper::GenerateCarDataByCarID(part()->CarId), {}, {}, ShowLayerType::PopupFullScreen);
    Game.PlaceOf("OkButton");
    EXPECT_TRUE(Driver::Visible("StockPicture"));
    Game.Tap("OkButton");

    ShowGalleryLayer();
    WaitForScreen(LayerType::GalleryLayer);
    Game.Tap("PARTS");
    Game.Tap("OwnFilter");
    Game.Tap("Owned");
    Game.Tap("SUIJIN RIM");
    Game.PlaceOf("DownloadBtn");
    Game.RunSeconds(1);
    Game.Tap("DownloadBtn");
    Game.Tap("DownloadSuccessBtn");
    WaitForScreen(LayerType::PopupGalleryCarDetailPreview);
}

}  // namespace
}  // namespace driver
