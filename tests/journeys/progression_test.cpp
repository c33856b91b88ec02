// Missions, daily gifts and the collection, against the stand-in server.

#include <gtest/gtest.h>

#include "data/config/progression_queries.h"
#include "data/records/cars/car_data.h"
#include "data/rules/player/daily_gifts.h"
#include "engine/gui/screen_reader.h"
#include "menu/progression/open.h"
#include "net/store/player.h"
#include "services/time/server_clock.h"
#include "standin/game_server.h"
#include "tests/driver/account.h"
#include "tests/driver/menu_scene.h"
#include "tests/support/temporary_folder.h"
#include "ui/layers/layer_manager.h"

namespace driver {
namespace {

class ProgressionJourney : public testing::Test {
protected:
    ProgressionJourney() { Log::SetLevel(LogLevel::Silent); }
    void TearDown() override { Game.Finish(); }

    void Begin(const AccountWishes& wishes) {
        BeginWithAccount(Game, wishes);
        LaunchIntoMenu(Game);
    }
    void Change(const std::function<void(standin::Account&)>& change) {
        const auto account = Game.Server().Store().Load(DataManagerStatic::AccountID());
        change(*account);
        Game.Server().Store().Save(account);
    }
    void RestartAndAgree() {
        ExpectAgreement(Game);
        Game.Restart();
        LaunchIntoMenu(Game);
        ExpectAgreement(Game);
    }
    static LayerType Screen() { return LayerManager::Instance()->GetLastStackLayerType().First(); }
    void WaitForScreen(LayerType screen) {
        Game.WaitUntil(EnumName(screen),
                       [&] { return !LayerManager::Instance()->IsStackShowing() && Screen() == screen; });
        Game.RunSeconds(0.6);
    }

    test::TemporaryFolder Data;
    Driver Game{{.Game = {.DataFolder = Data.Path()}}};
};

/// Claims the day's gift, and sees all of it.
class GiftJourney : public ProgressionJourney {
protected:
    void Claim() {
        const auto player = DataManagerStatic::PlayerData();
        const auto gifts = Rules::DailyGiftOf(*player, player->DailyGiftRewardDay.Count() + 1);
        const auto has = [&](RewardType type) {
            return gifts.Any([&](const auto& gift) { return gift->RewardType == type; });
        };
        Game.Tap("ClaimObject");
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
        if (day != MissedDay) Claim();
        ExpectAgreement(Game);
        Game.SkipHours(24);
        if (day % 7 == 0) {
            Game.Restart();
            LaunchIntoMenu(Game);  // It opens with the gift.
        } else {
            if (Screen() == LayerType::DailyGiftLayer) Game.PressBack();
            Game.Tap("Gift");
        }
        WaitForScreen(LayerType::DailyGiftLayer);
    }

    const auto player = DataManagerStatic::PlayerData();
    EXPECT_EQ(player->DailyGiftRewardDay.Count(), Month);
    EXPECT_EQ(player->CarDatas.Count([](const auto& car) { return car->Id == 205; }), 1);
    // The second and sixth days' of each week, and the car's backup.
    EXPECT_GE(player->Gold, 15 + 20 + 25 + 30 + 30 + 30 + 40 + 50 + 60 + 200);
    RestartAndAgree();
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
        for (int drags = 0; drags < 5 && !Driver::Visible(mission); ++drags) {
            const auto foot = Game.PlaceOf("Quests");
            Game.Drag(foot, foot + Vector2(0, 300), 0.4);
            Game.RunSeconds(1);
        }
        const auto row = ScreenReader::VisibleArea(Driver::Visible(mission));
        const auto bar = ScreenReader::VisibleArea(Driver::Visible("Quests"));
        Game.Hold({bar->Max().x - 80, row->Center().y}, 0);
    }
};

TEST_F(MissionJourney, EachGoButtonLeadsToItsTask) {
    Begin({.Level = 12, .Cash = 5'000, .Gold = 500});
    const std::tuple<const char*, const char*, LayerType> ways[] = {
        {"Daily", "Finish 3 races", LayerType::CampaignHorizontalLayer},
        {"Daily", "Upgrade a car", LayerType::UpgradeCarLayer},
        {"Daily", "Refill your energy", LayerType::EnergyLayer},
        {"Weekly", "Fuse accessories in the workshop", LayerType::WorkShopLayer},
        {"Weekly", "Give a car new paint, rims, glass or a decal", LayerType::GarageLayer},
        {"Weekly", "Open battle chests, which you win in modes other than classic", LayerType::CampaignHorizontalLayer},
    };
    for (const auto& [tab, mission, screen] : ways) {
        SCOPED_TRACE(mission);
        OpenMissions(tab);
        Press(mission);
        WaitForScreen(screen);
        if (screen == LayerType::EnergyLayer) Game.PressBack();
    }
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
    EXPECT_EQ(DataManagerStatic::PlayerData()->Cash, 250 + 500);
    ExpectAgreement(Game);

    const auto now = RequestResponeHandler::UtcNow();
    Game.SkipHours((now.Date().AddDays(1) - now).TotalHours());
    Game.Restart();
    LaunchIntoMenu(Game);
    OpenMissions();
    EXPECT_TRUE(Driver::Shows("0/3"));
    ExpectAgreement(Game);
}

}  // namespace
}  // namespace driver
