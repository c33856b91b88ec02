#include "common/events/static_event_broker.h"
#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "data/records/quest/daily_gift.h"
#include "data/records/race/race_level.h"
#include "data/records/values/reward_item.h"
#include "engine/platform/preferences.h"
#include "menu/shared/events/reward_events.h"
#include "menu/shared/events/tutorial_events.h"
#include "menu/shared/locks/lock_tab.h"
#include "menu/shell/checks/garage_tutorial_check.h"
#include "menu/shell/open.h"
#include "net/store/economy/free_rewards.h"
#include "net/store/garage/accessories.h"
#include "services/cache/game_cache.h"
#include "services/cache/menu_entry.h"
#include "tests/menu/shell/shell_test.h"

namespace menu {
namespace {

class EntryChecks : public ShellTest {
protected:
    void SetUp() override {
        ShellTest::SetUp();
        MenuEntry::Current().LayerToShowOnExit = OutGameLayer::MainMenuLayer;
        Settle(ShowMainPvpLayer());
    }
    /// Enters the menu with these checks, and says whether all have come to an end.
    bool Enter(const std::string& checks) {
        bool hasFinished = false;
        const Action<> finish = [&] { hasFinished = true; };
        Broker().OnFinishLoadingEveryEvents += finish;
        LoadObjects("{UIMainMenuEventManager: {}, " + checks + "}");
        Broker().OnCompleteLoadingMainMenu.Raise();
        RunSeconds(1);
        Broker().OnFinishLoadingEveryEvents -= finish;
        return hasFinished;
    }
};

TEST_F(EntryChecks, TheRewardsFlyOnlyAfterARaceThatBroughtSome) {
    int flights = 0;
    EventManager::OnTriggerEndGameRewardEffect += [&](Action<> done) {
        ++flights;
        done();
    };
    EXPECT_TRUE(Enter("CallEffectRewardEndGame: {}"));
    EXPECT_EQ(flights, 0);
    MenuEntry::Current().Rewards.Add(New<RewardItem>({.Quantity = 5}));
    EXPECT_TRUE(Enter("CallEffectRewardEndGame: {}"));
    EXPECT_EQ(flights, 1);
}

TEST_F(EntryChecks, TheDailyGiftIsOfferedOnceInARun) {
    DataManagerStatic::SetDailyGiftResponseOverride(New<GetDailyGiftResponseData>());
    EXPECT_FALSE(Enter("CheckDailyGift: {LayerHide: DailyGiftLayer}"));
    EXPECT_EQ(Screen(), LayerType::DailyGiftLayer);
    PressKey(Key::Escape);
    Settle();
    EXPECT_TRUE(Enter("CheckDailyGift: {LayerHide: DailyGiftLayer}"));
    EXPECT_EQ(Screen(), LayerType::MainPvPLayer);
}

TEST_F(EntryChecks, ARatingIsAskedForAtEveryFifthLevelOnce) {
    Enter("CheckRatingUs: {}");
    EXPECT_EQ(Screen(), LayerType::RatingLayer);
    PressKey(Key::Escape);
    Settle();
    EXPECT_TRUE(Enter("CheckRatingUs: {}"));
    DataManagerStatic::PlayerData()->Level = 31;
    EXPECT_TRUE(Enter("CheckRatingUs: {}"));
    EXPECT_EQ(Screen(), LayerType::MainPvPLayer);
}

TEST_F(EntryChecks, FeaturesAndTutorialsTakeTheirTurn) {
    EventManager::CallMainMenuTutorial += [] { EventManager::EndMainMenuTutorial.Raise(); };
    EXPECT_TRUE(Enter("CallCheckUnlockFeature: {}, CallCheckMainMenuTutorial: {}"));
}

TEST_F(EntryChecks, TheGarageTutorialNeedsAFirstCarToUpgradeAndAPartForIt) {
    const int firstCar = ConfigData::GetCarDefaultId();
    const auto player = DataManagerStatic::PlayerData();
    player->CarDatas = {New<CarData>({.Id = firstCar, .InstanceID = "first", .Level = 1, .State = CarState::Equipped})};
    int plays = 0;
    EventManager::OnPlayGarageTutorial.Set([&] { ++plays; });
    AddTemplates("GarageTutorialStandIn: {}");
    const auto isDue = [&] {
        plays = 0;
        Enter(
            "TutorialManager: {tutorialGOs: {TutorialPF: \"template:GarageTutorialStandIn\"}}, CheckGarageTutorial: "
            "{}");
        EXPECT_EQ(GameCache::Current().IsNotLoadingTutGara, plays == 0);
        return plays == 1;
    };

    EXPECT_FALSE(isDue());
    player->TutorialGarageCompletes = {1};
    EXPECT_TRUE(isDue());
    player->Cash = 0;
    EXPECT_FALSE(isDue());
    player->Cash = 20'000;
    player->TutorialGarageCompletes = {1, 2};
    EXPECT_FALSE(isDue());
}

TEST_F(EntryChecks, AGarageTutorialCanWaitForAStageOfTheCampaign) {
    const auto play = [](int races, int lastPlace) {
        const auto map = New<MapProcessData>();
        for (int race = 1; race < races; ++race)
            map->MatchProcessData.Add(New<MatchProcessData>({.RaceResultValue = 1}));
        map->MatchProcessData.Add(New<MatchProcessData>({.RaceResultValue = lastPlace}));
        DataManagerStatic::PlayerData()->CampaignProcess = {map};
    };
    LockTab::RuleOf(LockTab::Tab::Garage)->Stage = 3;
    const auto stages = ConfigData::GetAllCampaignConfig().First()->RaceConfig->RaceLevels;
    for (const auto& stage : stages) stage->Rewards = {};
    stages[1]->Rewards = {New<RewardItem>({.RewardType = RewardType::Chest})};

    struct Case {
        int Races, LastPlace;
        bool OpensGarage, GivesChest;
    };
    for (const auto& [races, lastPlace, opensGarage, givesChest] : {Case{1, 1, false, false},
                                                                    {2, 3, false, true},
                                                                    {2, 4, false, false},
                                                                    {3, 2, true, false},
                                                                    {3, 6, false, false}}) {
        play(races, lastPlace);
        EXPECT_EQ(CheckGarageTutorial::CheckMapTut2(), opensGarage) << races;
        EXPECT_EQ(CheckGarageTutorial::CheckMapTut(), givesChest) << races;
    }
}

}  // namespace
}  // namespace menu
