#include "engine/gui/canvas.h"
#include "engine/gui/layout/layout_element.h"
#include "engine/gui/text/text.h"
#include "engine/platform/screen.h"
#include "engine/scene/instantiate.h"
#include "tests/support/content/gui_test.h"

namespace engine {
namespace {

MATCHER_P4(IsArea, x, y, width, height, "") {
    *result_listener << fmt::format("which is {}, {}, {}, {}", arg.x, arg.y, arg.width, arg.height);
    return Distance(arg.Min(), Vector2(x, y)) + Distance(arg.Size(), Vector2(width, height)) < 0.05f;
}

using GuiLayout = test::GuiTest;

TEST_F(GuiLayout, ShorthandsPlaceRectangles) {
    const std::pair<const char*, Rect> cases[]{
        {"", {0, 0, 1080, 1920}},
        {"fill: [10, 20, 30, 40]", {10, 40, 1040, 1860}},
        {"size: [200, 100]", {440, 910, 200, 100}},
        {"anchor: top, height: 100, margin: 16", {16, 1804, 1048, 100}},
        {"anchor: top, size: [200, 100], at: [5, -10]", {445, 1810, 200, 100}},
        {"anchor: bottom-right, size: 50, margin: 8, pivot: 0.5", {1022, 8, 50, 50}},
        {"anchor: left, width: 300", {0, 0, 300, 1920}},
        {"anchor: [0.25, 0.75], size: 100", {220, 1390, 100, 100}},
        {"anchor: [0.5, 0, 1, 0.25], margin: 10", {550, 10, 520, 460}},
        {"anchor: top-left, row: {padding: 5}, children: {size: [70, 30]}", {0, 1880, 80, 40}},
    };
    for (const auto& [keys, area] : cases) {
        const auto screen = ShowScreen(fmt::format("{{name: It, {}}}", keys));
        EXPECT_THAT(AreaOf("It"), IsArea(area.x, area.y, area.width, area.height)) << keys;
        DestroyNow(screen);
    }
}

TEST_F(GuiLayout, CanvasScalesByHeightAndFollowsTheSafeArea) {
    ShowScreen("{name: Safe, SafeArea: {}, column: true, children: {name: Bar, height: 200}}");
    Screen::Resize(443, 960);
    Screen::SetSafeInsets(0, 0, 0, 40);
    RunFrames();

    EXPECT_NEAR(Named<RectTransform>("Bar")->Width(), 886, 0.01f);
    EXPECT_THAT(AreaOf("Bar"), IsArea(0, 820, 443, 100));

    Screen::SetSafeInsets(0, 0, 0, 0);
    Screen::Resize(443, 1200);  // Too narrow to be scaled by its height.
    RunFrames();
    EXPECT_THAT(AreaOf("Bar"), IsArea(0, 1100, 443, 100));

    Screen::Resize(1600, 960);
    RunFrames();
    EXPECT_THAT(AreaOf("Bar"), IsArea(440, 860, 720, 100));
}

TEST_F(GuiLayout, PositionsAndParentsAgreeWithAnchors) {
    ShowScreen(R"(
- {name: Left, anchor: left, width: 400, children: {name: It, anchor: top-left, size: 100}}
- {name: Right, anchor: bottom-right, size: 200})");
    const auto it = Named<RectTransform>("It");
    it->SetPosition({30, 1900, 0});
    EXPECT_EQ(it->AnchoredPosition(), Vector2(30, -20));

    it->SetParent(Named("Right"), Keep::WorldPose);
    EXPECT_THAT(AreaOf("It"), IsArea(30, 1800, 100, 100));
    it->SetAnchoredPosition({});
    it->SetParent(Named("Left"), Keep::LocalPose);
    EXPECT_THAT(AreaOf("It"), IsArea(0, 1820, 100, 100));
}

TEST_F(GuiLayout, RowSharesSpareRoomByFlexAndFollowsItsChildren) {
    ShowScreen(R"(
name: Row
anchor: bottom-left
size: [1000, 100]
row: {spacing: 10, padding: 20}
children:
  - {name: Fixed, size: [40, 20]}
  - {name: One, flex: 1}
  - {name: Badge, anchor: top-right, size: 10}
  - {name: Two, flex: 2})");
    EXPECT_THAT(AreaOf("Fixed"), IsArea(20, 40, 40, 20));
    EXPECT_THAT(AreaOf("One"), IsArea(70, 20, 300, 60));
    EXPECT_THAT(AreaOf("Two"), IsArea(380, 20, 600, 60));
    EXPECT_THAT(AreaOf("Badge"), IsArea(990, 90, 10, 10));

    Named("One")->SetActive(false);
    Named("Two")->SetAsFirstSibling();
    Named<RectTransform>("Fixed")->SetWidth(150);
    RunFrames();
    EXPECT_THAT(AreaOf("Two"), IsArea(20, 20, 800, 60));
    EXPECT_THAT(AreaOf("Fixed"), IsArea(830, 40, 150, 20));
}

TEST_F(GuiLayout, GridsFillByRowsOrByColumns) {
    const std::pair<const char*, Rect> fourthCell[]{
        {"cellSize: 300, spacing: 10", {80, 1310, 300, 300}},
        {"cellSize: [0, 100], columns: 2, spacing: 20", {550, 1700, 530, 100}},
        {"cellSize: 100, rows: 3, align: top-left", {100, 1820, 100, 100}},
    };
    for (const auto& [fields, area] : fourthCell) {
        const auto screen =
            ShowScreen(fmt::format("{{grid: {{{}}}, children: {{repeat: 5, name: 'Cell${{number}}'}}}}", fields));
        EXPECT_THAT(AreaOf("Cell4"), IsArea(area.x, area.y, area.width, area.height)) << fields;
        DestroyNow(screen);
    }
}

TEST_F(GuiLayout, NestedGroupsGrowWithWrappedTextAlsoInClones) {
    ShowScreen(R"(
name: Card
anchor: top
width: 400
column: {padding: 10}
children: {name: Line, row: true, children: [{size: 30}, {name: Body, text: Short, fontSize: 50}]})");
    EXPECT_NEAR(AreaOf("Card").height, 80, 0.01f);

    const auto clone = Instantiate(Named<RectTransform>("Card"), Named("Canvas"));
    clone->FindInChildren<Text>()->SetText("Something considerably lengthier");
    Layout::RebuildNow(clone);
    EXPECT_NEAR(clone->Height(), 200, 0.01f);
    EXPECT_NEAR(clone->FindInChildren<Text>()->GetRectTransform()->Width(), 350, 0.01f);
}

TEST_F(GuiLayout, HiddenScreenIsLaidOutOnlyWhenItComesBack) {
    ShowScreen("{name: Layer, canvas: 5, CanvasGroup: {}, column: true, children: {name: Bar, height: 100}}");
    const auto layer = Named<RectTransform>("Layer");
    layer->SetAnchoredPosition({-10000, -10000});
    layer->Find<CanvasGroup>()->SetAlpha(0);

    const int before = Layout::RebuildCount();
    Named<RectTransform>("Bar")->SetHeight(300);
    RunFrames(3);
    EXPECT_EQ(Layout::RebuildCount(), before);

    layer->SetAnchoredPosition({});
    RunFrames();
    EXPECT_THAT(AreaOf("Bar"), IsArea(0, 1620, 1080, 300));
}

}  // namespace
}  // namespace engine
