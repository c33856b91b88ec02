// The menu's tutorials by taps, for a player who does only what the hands point at, who skips, or who loses the
// network.

#include <cstdlib>
#include <sstream>

#include <gmock/gmock.h>

#include "common/events/static_event_broker.h"
#include "data/config/chest_queries.h"
#include "data/records/campaign/tutorial.h"
#include "data/records/chests/chest_config.h"
#include "data/records/player/player_data.h"
#include "data/records/roots/car_config.h"
#include "engine/gui/rect_transform.h"
#include "engine/gui/screen_reader.h"
#include "engine/platform/device.h"
#include "engine/scene/scene.h"
#include "menu/tutorial/checks/return_checks.h"
#include "menu/tutorial/mask/dim_tutorial.h"
#include "menu/tutorial/tours/main_menu_tutorial_manager.h"
#include "net/store/economy/chests.h"
#include "net/store/player.h"
#include "race/session/game_play_manager.h"
#include "services/cache/game_cache.h"
#include "services/cache/garage_tutorial_data.h"
#include "services/multiplayer/pvp_screens.h"
#include "services/remote/remote_config.h"
#include "services/time/server_clock.h"
#include "tests/driver/account.h"
#include "tests/driver/conductor.h"
#include "tests/driver/hands.h"
#include "tests/driver/menu_scene.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

const AccountWishes GarageNovice{.Level = 1, .Exp = 110, .IsNovice = true};
const AccountWishes QuestNovice{.Level = 3, .Missions = 3, .IsNovice = true};
const AccountWishes ChestNovice{.Level = 6, .Maps = 1, .IsNovice = true};

class MenuTutorials : public testing::Test {
protected:
    static constexpr double Quiet = 6;

    MenuTutorials() { Log::SetLevel(LogLevel::Silent); }
    void TearDown() override { Game.Finish(); }

    void Begin(const AccountWishes& wishes) {
        BeginWithAccount(Game, wishes);
        Enter();
    }
    void Enter() {
        _areChecksOver = false;
        Broker().OnFinishLoadingEveryEvents += Bind(&_listener, [this] { _areChecksOver = true; });
        LaunchIntoMenu(Game);
    }
    /// No tutorial leads the player any more, and the menu's checks have gone on.
    void ExpectFreedom() {
        // The checks wait for the menu.
        if (Driver::Visible("ExitButton")) Game.Tap("ExitButton");
        Game.Tap("Home");
        FollowHands(Game, Quiet);
        const auto& cache = GameCache::Current();
        EXPECT_FALSE(cache.IsInMainMenuTutorial || cache.IsOpenTutPvP() || GarageTutorialData::Current().IsInTutorial);
        EXPECT_FALSE(PlaceOfHand() || Scenes::Find<menu::DimTutorial>());
        EXPECT_TRUE(_areChecksOver);
    }

    test::TemporaryFolder Data;
    Driver Game{{.Game = {.DataFolder = Data.Path()}}};

private:
    Tracked _listener;
    bool _areChecksOver = false;
};

TEST_F(MenuTutorials, TheGarageGoesOnAtItsSecondSectionAfterAKill) {
    Begin(GarageNovice);
    FollowHands(Game, Quiet, 7);
    EXPECT_TRUE(Driver::Shows("And now the car itself"));
    Game.Restart();
    Enter();
    Game.WaitUntil("the second section", [] { return Driver::Shows("Back to the"); });
    FollowHands(Game, Quiet);
    ExpectFreedom();
    EXPECT_EQ(DataManagerStatic::PlayerData()->AccessoryDatas.Count(), 2);
    ExpectAgreement(Game);

    Game.Restart();
    Enter();
    Game.RunSeconds(2);
    ExpectFreedom();
    ExpectAgreement(Game);
}

TEST_F(MenuTutorials, APartStaysWhereItIsWhileItIsExplained) {
    Begin(GarageNovice);
    for (int hands = 0; !Driver::Shows("Parts also strengthen the"); ++hands) {
        ASSERT_LT(hands, 9);
        FollowHands(Game, Quiet, 1);
    }
    const auto close = RectTransform::Of(Driver::Visible("Choice/ExitButton"))->ScreenRect();
    Game.Hold(close.Center(), 0);  // Goes to the explanation, which is over then.
    Game.RunSeconds(1);
    EXPECT_TRUE(Driver::Visible("Choice/EquipButton"));
    FollowHands(Game, Quiet);
    ExpectFreedom();
}

/// A design may open ranked play so early that the first tour leads there.
TEST_F(MenuTutorials, TheFirstTourLeadsIntoARankedSearchWithAndWithoutADim) {
    for (const int dimOff : {0, 1}) {
        Begin({.Level = 12});
        Game.RunSeconds(1);
        FirebaseManager::Remote().UserRemoteConfig.Lv2DimOff = dimOff;
        Scenes::Find<menu::MainMenuTutorialManager>()->OpenTutorial(MenuTutorialType::TapToStart);
        Game.RunSeconds(1);
        EXPECT_EQ(!!Scenes::Find<menu::DimTutorial>(), dimOff != 0);
        EXPECT_EQ(!!ScreenReader::PressPoint(Driver::Visible("Shop")), dimOff == 0);
        FollowHands(Game, 4);
        EXPECT_TRUE(Driver::Shows("Starts in:"));
        EXPECT_FALSE(Scenes::Find<menu::DimTutorial>() || GameCache::Current().IsInMainMenuTutorial);
    }
}

TEST_F(MenuTutorials, TheFirstTourTakesTheCampaignWhenTheNetworkIsLost) {
    Begin({.Level = 12});
    Game.RunSeconds(1);
    FirebaseManager::Remote().UserRemoteConfig.Lv2DimOff = 1;
    Scenes::Find<menu::MainMenuTutorialManager>()->OpenTutorial(MenuTutorialType::TapToStart);
    Game.RunSeconds(1);
    Device::SetNetworkReachability(Reachability::None);
    FollowHands(Game, Quiet);
    EXPECT_TRUE(GamePlayManager::Instance());
    Device::SetNetworkReachability(Reachability::Lan);
}

TEST_F(MenuTutorials, NobodyIsLedToAFreeChestThatIsOpenAlready) {
    Begin({.Level = 12, .Maps = 1});
    Game.AllowError(std::string(AgreementTruth));  // Only the device hears of the chests.
    Game.RunSeconds(1);
    for (const int left : {0, 1}) {
        for (const auto& chest : ConfigData::GetFreeChestInShopIds()) {
            DataManagerStatic::SetChestClaimInfo(New<ChestClaimInfo>(
                {.RemainingClaimCount = left, .LastTimeClaim = RequestResponeHandler::UtcNow(), .ChestId = chest}));
        }
        Scenes::Find<menu::MainMenuTutorialManager>()->OpenTutorial(MenuTutorialType::Chest);
        Game.RunSeconds(1);
        EXPECT_EQ(static_cast<bool>(Scenes::Find<menu::DimTutorial>()), left > 0);
    }
}

TEST_F(MenuTutorials, NobodyIsLedToAFreeChestFromRankedPlayWhichHasNoTabs) {
    Begin({.Level = 12, .Maps = 1});
    Game.RunSeconds(1);
    PvPScreens::ShowPVPMenuLayer(PVPSection::Rank, {});
    Game.RunSeconds(1);
    Scenes::Find<menu::MainMenuTutorialManager>()->OpenTutorial(MenuTutorialType::Chest);
    Game.RunSeconds(1);
    EXPECT_TRUE(Driver::Visible("RankSection"));
    EXPECT_FALSE(Scenes::Find<menu::DimTutorial>() || GameCache::Current().IsInMainMenuTutorial);
}

TEST_F(MenuTutorials, TheFuseTutorialExplainsTheBench) {
    Begin({.Level = 12, .Parts = 20});
    Game.RunSeconds(1);
    Scenes::Find<menu::CheckWorkShopFuseTutorial>()->Run();
    Game.RunSeconds(1);
    Game.Tap("Fuse/GotoGarage");
    Game.PlaceOf("InfoBtn");
    Game.RunSeconds(1);
    EXPECT_TRUE(Driver::Visible("InfoHand"));
    Game.Tap("InfoBtn");
    Game.RunSeconds(1);
    Game.Tap("Fuse/InfoPopupUpgrade");
    Game.RunSeconds(1);
    Game.Tap("GoToWorkShopButton");
    Game.RunSeconds(2);
    for (const auto* const panel : {"MainPart", "Slots", "FuseInfo", "Ingredients"}) {
        Game.RunSeconds(0.5);
        Game.Tap(fmt::format("Fuse/{}", panel));
    }
    EXPECT_TRUE(Driver::Shows("Choose an ingredient"));
}

/// Up to the sixth level, with the tours of the quests, the workshop, ranked play and the chest, it takes a minute or
/// two.
TEST(NewPlayer, GetsOnByDoingOnlyWhatTheHandsPointAt) {
    const int level = std::getenv("TESSALOON_LONG_TESTS") ? 6 : 2;
    Conductor conductor;
    std::istringstream script(fmt::format(R"(
        server
        player Ann
        as Ann start
        as Ann wait-scene Tutorial
        as Ann skip-tutorial
        as Ann wait PvpButton
        as Ann reach-level {}
        as Ann restart
        as Ann launch-menu
        as Ann follow-hands 3
        agree Ann
    )",
                                          level));
    RunConductorScript(conductor, script, "a new player");
}

TEST_F(MenuTutorials, ADesignMayNameMoreSectionsOfTheGarageThanThereAre) {
    Begin(GarageNovice);
    ConfigData::GetConfigData()->GarageTutorial->SectionAmount = 3;
    FollowHands(Game, Quiet);
    ExpectFreedom();
}

TEST_F(MenuTutorials, TheWorkshopsTourComesAgainWhenTheNetworkWasLost) {
    Begin({.Level = 4, .IsNovice = true});
    Game.WaitUntil("the hand", [] { return PlaceOfHand().has_value(); });
    Device::SetNetworkReachability(Reachability::None);
    Game.RunSeconds(2);
    EXPECT_FALSE(Scenes::Find<menu::DimTutorial>());
    Device::SetNetworkReachability(Reachability::Lan);
    Game.Restart();
    Enter();
    Game.WaitUntil("the tour", [] { return !!Scenes::Find<menu::DimTutorial>(); });
    FollowHands(Game, Quiet);
    ExpectFreedom();
}

/// How far the player follows the hands before something else happens.
struct Stop {
    const char* Name;
    AccountWishes Player;
    int Hands;
};

class MenuTutorialStops : public MenuTutorials, public testing::WithParamInterface<Stop> {
protected:
    void BeginAndFollow() {
        Begin(GetParam().Player);
        FollowHands(Game, Quiet, GetParam().Hands);
    }
};

TEST_P(MenuTutorialStops, ASkipFreesThePlayer) {
    BeginAndFollow();
    Game.Tap("Skip");
    Game.RunSeconds(0.5);
    Game.Tap("SkipTutorial");
    Game.RunSeconds(1);
    FollowHands(Game, Quiet);
    ExpectFreedom();
    ExpectAgreement(Game);
}

TEST_P(MenuTutorialStops, TheBackKeyDoesNotLeadAstray) {
    BeginAndFollow();
    Game.PressBack();
    Game.RunSeconds(1);
    FollowHands(Game, Quiet);
    ExpectFreedom();
}

TEST_P(MenuTutorialStops, ALostNetworkNeverHoldsThePlayer) {
    BeginAndFollow();
    Device::SetNetworkReachability(Reachability::None);
    FollowHands(Game, Quiet);
    if (Driver::Visible("Skip")) {
        Game.Tap("Skip");
        Game.RunSeconds(0.5);
        Game.Tap("SkipTutorial");
        FollowHands(Game, Quiet);
    }
    ExpectFreedom();
    Device::SetNetworkReachability(Reachability::Lan);
}

std::vector<Stop> Stops() {
    const int step = std::getenv("TESSALOON_LONG_TESTS") ? 1 : 3;
    std::vector<Stop> stops;
    for (int hands = 0; hands < 9; hands += step) stops.push_back({"Garage", GarageNovice, hands});
    for (int hands = 0; hands < 4; hands += step) stops.push_back({"Quests", QuestNovice, hands});
    for (int hands = 0; hands < 2; ++hands) stops.push_back({"Chest", ChestNovice, hands});
    stops.push_back({"Workshop", {.Level = 4, .IsNovice = true}, 0});
    return stops;
}

INSTANTIATE_TEST_SUITE_P(Everywhere, MenuTutorialStops, testing::ValuesIn(Stops()),
                         [](const auto& stop) { return stop.param.Name + std::to_string(stop.param.Hands); });

}  // namespace
}  // namespace driver
