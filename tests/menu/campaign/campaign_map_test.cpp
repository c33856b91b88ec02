#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/cars/car.h"
#include "data/rules/player/new_account.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/layout/layout_group.h"
#include "engine/platform/preferences.h"
#include "engine/platform/screen.h"
#include "menu/campaign/campaign_helper.h"
#include "menu/campaign/map/map_item.h"
#include "menu/campaign/map/star_chest.h"
#include "menu/campaign/open.h"
#include "menu/campaign/power/power_advice.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "services/cache/menu_entry.h"
#include "services/user/user_data.h"
#include "tests/menu/shell/shell_test.h"

namespace menu {
namespace {

Shared<MatchProcessData> Placed(int place, int stars = 1) {
    return New<MatchProcessData>({.TotalMissionComplete = stars, .RaceResultValue = place});
}

TEST(StageState, FollowsThePlacesBeforeIt) {
    const List<Shared<MatchProcessData>> lostThird{Placed(1), Placed(0), Placed(5)};
    const struct {
        List<Shared<MatchProcessData>> Matches;
        std::vector<MatchState> States;
    } cases[] = {
        {{}, {MatchState::New, MatchState::Locked}},
        {{Placed(3)}, {MatchState::Unlocked, MatchState::New, MatchState::Locked}},
        {{Placed(4)}, {MatchState::Unlocked, MatchState::Locked}},
        {lostThird, {MatchState::Unlocked, MatchState::Unlocked, MatchState::Unlocked, MatchState::Locked}},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(&each - cases);
        for (int stage = 0; stage < std::ssize(each.States); ++stage)
            EXPECT_EQ(CampaignHelper::GetNodeMatchState(each.Matches, stage), each.States[stage]);
    }
}

class CampaignMapTest : public ShellTest {
protected:
    void SetUp() override {
        std::erase(StandIns, "CampaignHorizontalLayer");
        ShellTest::SetUp();
        UserData::ManualReload();
    }

    static int LastStageOf(int map) { return ConfigData::GetMaxMatchOnMap(map) - 1; }
    static void Race(int map, const std::vector<int>& places) {
        auto& maps = DataManagerStatic::PlayerData()->CampaignProcess;
        while (maps.Count() <= map) maps.Add(New<MapProcessData>());
        for (const int place : places) maps[map]->MatchProcessData.Add(Placed(place));
    }
    static void WinAll(int map) { Race(map, std::vector(ConfigData::GetMaxMatchOnMap(map), 1)); }
    /// Comes back from a race of the selected stage.
    void Return(int placeBefore) {
        MenuEntry::Current().Raced = MenuEntry::RacedStage{UserData::SelectedStage(), placeBefore};
        Open();
    }
    void Open() {
        Settle(ShowCampaignHorizontalLayer());
        RunSeconds(1);
    }
    /// Opens the map anew after these places on the first map.
    void Open(const std::vector<int>& places) {
        DataManagerStatic::PlayerData()->CampaignProcess = nullptr;
        Race(0, places);
        Open();
    }
    void Turn(const char* button) {
        Tap(button);
        RunSeconds(1);
    }
    static Weak<MatchItem> Stage(int number) {
        for (const auto& cell : Scenes::FindAll<MatchItem>())
            if (cell->Data() && cell->Data()->MatchIndexDisplay == number) return cell;
        return nullptr;
    }
};

TEST_F(CampaignMapTest, OpensOnTheNextStageAndRemembersAnother) {
    Open({1, 2});
    EXPECT_EQ(UserData::LevelSelectedOnSection(), 2);
    EXPECT_TRUE(Stage(3)->Toggle()->IsOn());
    EXPECT_EQ(Stage(4)->Data()->MatchState, MatchState::Locked);

    Named<MapItem>("Map")->SelectMatchByCampaignModeType(1, CampaignModeType::Normal);
    RunSeconds(1);
    EXPECT_EQ(UserData::LevelSelectedOnSection(), 1);
    EXPECT_FALSE(Stage(3)->Toggle()->IsOn());
}

TEST_F(CampaignMapTest, OpensTheNextStageWithThePlayerLookingOn) {
    Race(0, {1});
    UserData::SelectStage({0, 0});
    Return(0);
    EXPECT_EQ(UserData::SelectedStage(), (CampaignStage{0, 1}));
    EXPECT_TRUE(Stage(1)->Toggle()->IsOn());
    EXPECT_EQ(Stage(2)->Data()->MatchState, MatchState::Locked);

    RunSeconds(4);
    EXPECT_EQ(Stage(2)->Data()->MatchState, MatchState::New);
    EXPECT_TRUE(Stage(2)->Toggle()->IsOn());
    EXPECT_EQ(UserData::SelectedStage(), (CampaignStage{0, 1}));
}

TEST_F(CampaignMapTest, ARaceReturnsToItsStageOrGoesOnFromIt) {
    constexpr auto hard = CampaignModeType::NonLinear;
    const int lastMap = ConfigData::GetTotalMap() - 1;
    const struct {
        CampaignStage Raced;
        int PlaceBefore;
        CampaignStage Next;
    } cases[] = {
        {{1, 1}, 2, {1, 1}},
        {{1, 2}, 0, {1, 3}},
        {{0, LastStageOf(0)}, 2, {1, 3}},  // A finished map leads to the next.
        {{0, 1, hard}, 0, {0, 1, hard}},
        {{lastMap, LastStageOf(lastMap)},
         0,
         {lastMap, LastStageOf(lastMap)}},  // There is nothing after the very last one.
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(&each - cases);
        DataManagerStatic::PlayerData()->CampaignProcess = nullptr;
        for (int map = 0; map < std::max(each.Raced.Map, 1); ++map) WinAll(map);
        if (each.Raced.Map == lastMap) {
            WinAll(lastMap);
        } else {
            Race(1, {1, 1, 1});
        }
        UserData::SelectStage(each.Raced);
        Destroy(LayerManager::Instance()->GetObject());
        RunFrames();
        LoadObjects("{use: ui/LayerHost}");
        Return(each.PlaceBefore);
        RunSeconds(4);
        EXPECT_EQ(UserData::SelectedStage(), each.Next);
    }
}

TEST_F(CampaignMapTest, ARatingIsDueAfterTheEighthStageOnceThatIsPassed) {
    const auto isDueAfter = [](int stages, int lastPlace) {
        const auto map = New<MapProcessData>();
        for (int stage = 1; stage < stages; ++stage) map->MatchProcessData.Add(Placed(1));
        map->MatchProcessData.Add(Placed(lastPlace));
        return CampaignHelper::CheckingCanShowRating({map});
    };
    EXPECT_FALSE(CampaignHelper::CheckingCanShowRating({}));
    EXPECT_FALSE(isDueAfter(7, 1));
    EXPECT_TRUE(isDueAfter(8, 3));
    EXPECT_FALSE(isDueAfter(8, 4));
    Preferences::SetInt("rateBattleIndex", 5);
    EXPECT_FALSE(isDueAfter(8, 3));
}

TEST_F(CampaignMapTest, AWonMapLeadsToTheNext) {
    WinAll(0);
    Open();
    EXPECT_EQ(UserData::MapSelectedOnSectionIndex(), 1);
    Tap("PreviousMapButton");
    RunSeconds(1);
    EXPECT_EQ(UserData::MapSelectedOnSectionIndex(), 0);
}

TEST_F(CampaignMapTest, AStagesChestIsTakenOnceTheStageIsWon) {
    Open({1, 1, 1, 1, 1, 4});
    const auto isMarked = [](int stage) {
        return std::ranges::any_of(Stage(stage)->FindAllInChildren<Image>(),
                                   [](const auto& image) { return image->GetObject()->Name() == "ClaimedChest"; });
    };
    EXPECT_TRUE(isMarked(3));
    EXPECT_FALSE(isMarked(6));
}

TEST_F(CampaignMapTest, ATapBesideTheDifficultiesLeadsBackToTheStages) {
    WinAll(0);
    Open();
    Tap("PreviousMapButton");
    RunSeconds(1);
    ASSERT_EQ(UserData::CurrentCampaignModeType(), CampaignModeType::NonLinear);

    Tap(Vector2(0.3f, 0.3f) * Screen::Size());
    RunSeconds(1);
    EXPECT_EQ(UserData::CurrentCampaignModeType(), CampaignModeType::Normal);
    EXPECT_TRUE(Stage(LastStageOf(0) + 1)->Toggle()->IsOn());
}

TEST_F(CampaignMapTest, AnotherPartIsAdvisedOnlyWhereItMakesTheCarStronger) {
    DataManagerStatic::SetPlayerData(Rules::MakeNewAccount("phone", DateTime::UtcNow()));
    const auto car = DataManagerStatic::CarDataEquip();
    car->Level = ConfigData::GetCarById(car->Id)->LevelMaxUpgrade();
    const int lastMap = ConfigData::GetTotalMap() - 1;
    UserData::SelectStage({lastMap, LastStageOf(lastMap)});
    const auto bumper = [&](const char* id, int design, const String& wearer) {
        return New<AccessoryData>({.instanceId = id,
                                   .itemId = design,
                                   .carDataEquipId = wearer,
                                   .carDefaultId = car->Id,
                                   .Type = AccessoryType::FrontBumper});
    };
    auto& owned = DataManagerStatic::PlayerData()->AccessoryDatas;
    owned = {bumper("worn", 10112, car->InstanceID), bumper("weaker", 10111, "")};
    DataManagerStatic::UpdateListAccessoryData();
    EXPECT_NE(PowerAdvice::GetCurrentSatisfyConditionType(car), SatisfyConditionType::QuickTurning);
    owned.Add(bumper("stronger", 10114, ""));
    DataManagerStatic::UpdateListAccessoryData();
    EXPECT_EQ(PowerAdvice::GetCurrentSatisfyConditionType(car), SatisfyConditionType::QuickTurning);
}

TEST_F(CampaignMapTest, TheDifficultiesStayClearOfWhateverStandsAtTheFoot) {
    Open(std::vector(ConfigData::GetMaxMatchOnMap(0), 1));
    Tap("PreviousMapButton");
    RunSeconds(1);
    const auto foot = Named<RectTransform>("Foot");
    for (const auto& slots : foot->FindAllInChildren<LineLayout>(Inactive::Include))
        if (slots->GetObject()->Name() == "Slots") slots->GetObject()->SetActive(true);
    RunSeconds(1);
    const auto names = Named<RectTransform>("Cells")->FindAllInChildren<DifficultItem>();
    EXPECT_EQ(names.size(), 3);
    for (const auto& name : names) EXPECT_GT(RectTransform::Of(name)->ScreenRect().y, foot->ScreenRect().Max().y);
}

}  // namespace
}  // namespace menu
