#include "data/records/cars/car.h"
#include "data/records/race/entrance_requirement.h"
#include "engine/content/content.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "services/events/screen_events.h"
#include "spare/menu/campaign/map/map_setup.h"
#include "spare/menu/campaign/map/panel_animations.h"
#include "spare/menu/campaign/power/power_notice.h"
#include "spare/menu/campaign/prerace/requirement_detail.h"
#include "spare/menu/campaign/select_map/lock_map.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/game/root_test.h"

namespace menu {
namespace {

/// What no screen uses yet.
class CampaignPieces : public test::WithRoot<test::GuiTest> {
protected:
    void SetUp() override {
        WithRoot::SetUp();
        ShowScene("gallery/campaign");
    }
    static Vector2 PlaceOf(std::string_view name) { return RectTransform::Of(Named(name))->AnchoredPosition(); }
};

TEST_F(CampaignPieces, ARequirementNeverLooksMissed) {
    const auto color = [](std::string_view item) {
        Named<PowerConditionItem>(item)->LoadSatisfyItemData({.PowerValue = 640, .IsSatisfy = false});
        EXPECT_EQ(Named<Text>(std::string(item) + "/Figure")->GetText(), "640");
        return Named<Text>(std::string(item) + "/Figure")->GetColor();
    };
    EXPECT_NE(color("Has"), color("Needs"));
}

TEST_F(CampaignPieces, TheShortNoticeStartsOneRace) {
    int races = 0;
    const auto notice = Scenes::Find<PopupNotifyPower>(Inactive::Include);
    notice->LoadPowerData({480, 600}, [&] { ++races; });
    RunFrames(2);
    Tap("RaceButton");
    Tap("RaceButton");
    EXPECT_EQ(races, 1);
}

TEST_F(CampaignPieces, ARequirementNamesTheCarsOnlyWhereItIsLimited) {
    const auto detail = Named<PopUpRequirementDetail>("Requirement");
    const auto cars = [] { return Named<Text>("CarAvailableText")->GetText(); };
    detail->UpdateUI(New<EntranceRequirement>({.Power = 540, .CarRequirements = {New<CarRequirement>({.Id = {102}})}}),
                     false);
    EXPECT_NE(Named<Text>("Requirement/PowerText")->GetText().find("540"), std::string::npos);
    EXPECT_NE(cars().find("Vesper"), std::string::npos);

    detail->UpdateUI(New<EntranceRequirement>(), true);
    EXPECT_FALSE(Named("Requirement/PowerText")->IsActiveSelf());
    EXPECT_FALSE(Named("CarAvailableText")->IsActiveSelf());

    int cameras = 0;
    EventManager::OnShowOnlyCameraBase.Set([&] { ++cameras; });
    Tap("BackToMenu");
    EXPECT_EQ(cameras, 1);
}

TEST_F(CampaignPieces, APanelUnfoldsToItsPlaceAndFoldsAgain) {
    const auto panel = Named<MatchInfoAnim>("Stage");
    const auto group = Named<CanvasGroup>("Panel");
    panel->SetValuePosXPanel2(MatchPos::Right);
    panel->StartRoutine(panel->OnShowAnim());
    RunSeconds(0.5);
    EXPECT_EQ(group->Alpha(), 0) << "Its labels have no sizes yet.";

    Named<UISyncText>("Stage")->SetSizePanelSyncText({Named<RectTransform>("TextContent")});
    RunSeconds(1);
    EXPECT_TRUE(panel->IsShowDone());
    EXPECT_EQ(group->Alpha(), 1);
    EXPECT_EQ(PlaceOf("Panel"), Vector2());
    EXPECT_EQ(RectTransform::Of(group)->Size(), Vector2(600, 240));

    panel->StartRoutine(panel->OnHideAnim());
    RunSeconds(1);
    EXPECT_TRUE(panel->IsHideDone());
    EXPECT_EQ(group->Alpha(), 0);
    EXPECT_EQ(PlaceOf("Panel").x, 200);
}

TEST_F(CampaignPieces, ASidePanelStaysAwayWhileItsStageIsChosenAgain) {
    const float shown = PlaceOf("Right").x;
    Tap("Sides");
    RunSeconds(0.3);
    EXPECT_EQ(PlaceOf("Right").x, 300);
    Tap("Sides");
    Tap("Sides");
    RunSeconds(0.5);
    EXPECT_EQ(PlaceOf("Right").x, 300);
    Tap("Sides");
    RunSeconds(0.5);
    EXPECT_EQ(PlaceOf("Right").x, shown);
}

TEST_F(CampaignPieces, TheNoticeOfALockedMapNamesWhatToFinish) {
    Tap("LockButton");
    RunSeconds(0.6);
    EventManager::OnCheckMapLock.Raise(3);
    EXPECT_NE(Named<Text>("Content")->GetText().find("Chapter 3"), std::string::npos);
    Tap("BackButton");
    RunSeconds(0.5);
    EXPECT_FALSE(Named("Notice")->IsActiveSelf());
}

TEST_F(CampaignPieces, AStageStandsWhereItWasDraggedAndTheRoadFollows) {
    ShowScene("gallery/map_setup");
    const auto layout = Content::Load<SetupMatchNodeSO>("CampaignMaps");
    const auto before = layout->GetNodeData(0, false).MatchNodeDatas;
    const auto easy = layout->GetNodeData(0, true).MatchNodeDatas[0];
    Drag("SetupStage", {0, 100});  // The last one.
    Drag("Easy", {0, 100});
    Tap("SaveButton");

    const auto after = layout->GetNodeData(0, false).MatchNodeDatas;
    ASSERT_EQ(after.size(), before.size());
    EXPECT_GT(after.back().NodeAnchorPosition.y, before.back().NodeAnchorPosition.y + 50);
    EXPECT_EQ(after[1].NodeAnchorPosition, before[1].NodeAnchorPosition);
    EXPECT_LT(after[1].ProgressValue, before[1].ProgressValue) << "The road is longer.";
    EXPECT_GT(layout->GetNodeData(0, true).MatchNodeDatas[0].NodeAnchorPosition.y, easy.NodeAnchorPosition.y);

    // A new map can begin as a copy of another.
    layout->SetNodeData(layout->GetNodeData(1, false), 9, false);
    EXPECT_EQ(layout->GetNodeData(9, false).MatchNodeDatas[2].NodeAnchorPosition,
              layout->GetNodeData(1, false).MatchNodeDatas[2].NodeAnchorPosition);
}

}  // namespace
}  // namespace menu
