#include "engine/gui/canvas.h"
#include "engine/gui/controls/dropdown.h"
#include "engine/gui/controls/input_field.h"
#include "engine/gui/controls/recycling_list.h"
#include "engine/gui/controls/toggle.h"
#include "engine/platform/input.h"
#include "engine/platform/screen.h"
#include "tests/support/content/gui_test.h"

namespace engine {
namespace {

class GuiControls : public test::GuiTest {
protected:
    void ShowGallery() { ShowScene("gallery/gui_layouts"); }

    template <class T>
    void Listen(Event<T>& event, std::string label) {
        event += [this, label](T value) { Heard += fmt::format("{}={} ", label, value); };
    }

    /// 500 high, over ten buttons of 200.
    Weak<ScrollView> ShowList(const std::string& fields = "") {
        ShowScreen("{name: List, size: 500, scroll: vertical, ScrollView: {" + fields +
                   "}, column: true, children: {repeat: 10, name: 'Row${index}', height: 200, button: true}}");
        return Named<ScrollView>("List");
    }
    static float Scrolled() { return Named<ScrollView>("List")->Content()->AnchoredPosition().y; }

    std::string Heard;
};

TEST_F(GuiControls, OldTabGoesOffBeforeTheNewOneComesOn) {
    ShowGallery();
    for (const char* const name : {"Cars", "Parts", "Paint"}) Listen(Named<Toggle>(name)->OnValueChanged, name);
    Tap("Parts");
    Tap("Parts");
    Named<Toggle>("Parts")->SetIsOn(true);
    Named<Toggle>("Paint")->SetIsOnWithoutNotify(true);

    EXPECT_EQ(Heard, "Cars=false Parts=true ");
    EXPECT_FALSE(Named<Toggle>("Parts")->IsOn());
    EXPECT_TRUE(ScreenReader::Find("Paint/OnMark"));
    EXPECT_FALSE(ScreenReader::Find("Parts/OnMark"));
}

TEST_F(GuiControls, SliderFollowsTheFingerInWholeSteps) {
    ShowScreen("{name: It, size: [1000, 50], Slider: {maxValue: 10, wholeNumbers: true}, children: {name: Fill}}");
    Listen(Named<Slider>("It")->OnValueChanged, "It");
    Press({330, 960});
    MoveTo({345, 500});
    EXPECT_NEAR(AreaOf("Fill").width, 300, 0.01f);
    Release({1079, 960});
    Named<Slider>("It")->SetValueWithoutNotify(-4);

    EXPECT_EQ(Heard, "It=3 It=10 ");
    EXPECT_EQ(Named<Slider>("It")->Value(), 0);
}

TEST_F(GuiControls, DraggingAListScrollsItAndClicksNothing) {
    const auto list = ShowList();
    Named<Button>("Row1")->OnClick += [this] { Heard += "click"; };
    Drag("Row1", {0, 150});
    EXPECT_NEAR(Scrolled(), 150, 0.1f);
    EXPECT_NEAR(list->NormalizedPosition().y, 0.9f, 0.001f);
    EXPECT_EQ(Heard, "");
    Tap("Row1");
    EXPECT_EQ(Heard, "click");

    Screen::Resize(1920, 1080);  // A finger wobbles as much on a phone that lies on its side.
    RunFrames();
    Press(PointOf("Row1"));
    MoveTo(PointOf("Row1") + Vector2(12, 0));
    Release(PointOf("Row1") + Vector2(12, 0));
    EXPECT_EQ(Heard, "clickclick");
    Screen::Resize(1080, 1920);
    RunFrames();

    list->Reveal(Named<RectTransform>("Row6"));
    EXPECT_NEAR(Scrolled(), 900, 0.1f);
    list->SetVerticalPosition(0);
    EXPECT_NEAR(Scrolled(), 1500, 0.1f);
    Input::PostScroll({540, 960}, {0, 1});
    RunFrames();
    EXPECT_NEAR(Scrolled(), 1340, 0.1f);
}

TEST_F(GuiControls, ElasticListGivesGlidesAndComesToRest) {
    const auto list = ShowList();
    Press({540, 1100});
    MoveTo({540, 700});
    EXPECT_THAT(Scrolled(), testing::AllOf(testing::Lt(-50), testing::Gt(-300)));
    Release({540, 700});
    RunSeconds(2);
    EXPECT_NEAR(Scrolled(), 0, 0.11f);

    Flick({540, 800}, {540, 900});
    RunSeconds(5);
    EXPECT_GT(Scrolled(), 250);
    list->OnValueChanged += [this](Vector2) { Heard += "moved"; };
    RunSeconds(1);
    EXPECT_EQ(Heard, "");
}

TEST_F(GuiControls, FingerThatStopsAGlidingListPressesNothingInIt) {
    const auto list = ShowList();
    for (const auto& row : list->FindAllInChildren<Button>()) row->OnClick += [this] { Heard += "click"; };
    Flick({540, 800}, {540, 900});
    Tap(Vector2(540, 960));
    const float stopped = Scrolled();
    RunSeconds(1);
    EXPECT_EQ(Scrolled(), stopped);
    EXPECT_EQ(Heard, "");

    Tap(Vector2(540, 960));
    EXPECT_EQ(Heard, "click");
}

TEST_F(GuiControls, ClampedListStopsAtItsEnds) {
    ShowList("limit: Clamped");
    Press({540, 1100});
    MoveTo({540, 700});
    EXPECT_EQ(Scrolled(), 0);
    Release({540, 700});

    Flick({540, 750}, {540, 1900});
    RunUntil([] { return Scrolled() > 1500.2f; }, 2);
    EXPECT_NEAR(Scrolled(), 1500, 0.11f);
}

TEST_F(GuiControls, ListOnAHiddenScreenCanBeScrolledToItsEnd) {
    ShowScreen(R"(
canvas: 1
at: [-10000, -10000]
CanvasGroup: {alpha: 0}
children: {name: List, size: 500, scroll: vertical, column: true, children: {height: 2000}})");
    Named<ScrollView>("List")->SetVerticalPosition(0);
    EXPECT_NEAR(Scrolled(), 1500, 0.1f);
}

TEST_F(GuiControls, SidewaysRecyclingListBindsTypedCells) {
    ShowScene("gallery/gui_parts");
    const auto list = Named<RecyclingList>("Laps");
    list->Show<Text>(List<std::string>{"a", "b", "c", "d", "e", "f", "g", "h", "i", "j"}, &Text::SetText);
    list->JumpTo(6, 0.5f);
    EXPECT_NEAR(RectTransform::Of(ScreenReader::FindText("g"))->ScreenRect().Center().x, 540, 0.1f);
    EXPECT_FALSE(list->CellOf(0));
}

TEST_F(GuiControls, TriggerRunsWhatContentBindsToAPress) {
    ShowScene("gallery/gui_parts");
    Press(PointOf("Peek"));
    EXPECT_EQ(Named<CanvasGroup>("Peek")->Alpha(), 1);
    Release({0, 0});
    EXPECT_EQ(Named<CanvasGroup>("Peek")->Alpha(), 0.5f);
}

TEST_F(GuiControls, NestedListsShareDragsByDirection) {
    ShowScreen(R"(
name: List
scroll: vertical
column: true
children: [{name: Strip, height: 1500, scroll: horizontal, row: true, children: {width: 3000}}, {height: 1500}])");
    Drag({800, 1000}, {600, 1020});
    Drag({800, 1000}, {780, 1300});
    EXPECT_NEAR(Named<ScrollView>("Strip")->Content()->AnchoredPosition().x, -200, 0.1f);
    EXPECT_NEAR(Scrolled(), 300, 0.1f);
}

TEST_F(GuiControls, ScrollbarAndListFollowEachOther) {
    ShowGallery();
    Drag("VerticalScrollbar/Handle", {0, -1000});
    EXPECT_TRUE(ScreenReader::Find("Row12"));
    EXPECT_FALSE(ScreenReader::Find("Row1"));

    Named<ScrollView>("Standings")->SetVerticalPosition(0.5f);
    RunFrames();
    EXPECT_NEAR(Named<Scrollbar>("VerticalScrollbar")->Value(), 0.5f, 0.001f);
}

TEST_F(GuiControls, RecyclingListKeepsOnlyTheVisibleCells) {
    ShowScreen(
        "{name: List, size: 400, scroll: vertical, RecyclingList: {columns: 2}, children: {name: Cell, height: 200, "
        "text: ''}}");
    const auto list = Named<RecyclingList>("List");
    const auto number = [](Weak<SceneObject> cell, int index) { cell->Find<Text>()->SetText(std::to_string(index)); };
    list->SetItems(10'000, number);
    EXPECT_THAT(ScreenReader::VisibleTexts(), testing::UnorderedElementsAre("0", "1", "2", "3"));

    list->JumpTo(501);
    Drag("List", {0, 100});
    EXPECT_THAT(ScreenReader::VisibleTexts(), testing::UnorderedElementsAre("500", "501", "502", "503", "504", "505"));
    EXPECT_NEAR(RectTransform::Of(list->CellOf(503))->ScreenRect().x, 540, 0.1f);
    EXPECT_EQ(Named("Content")->ChildCount(), 7);

    list->SetItems(3, number);
    EXPECT_THAT(ScreenReader::VisibleTexts(), testing::UnorderedElementsAre("0", "1", "2"));
}

TEST_F(GuiControls, DropdownPicksAnOptionOrClosesOnAPressElsewhere) {
    ShowGallery();
    const auto laps = Named<Dropdown>("Laps");
    Listen(laps->OnValueChanged, "Laps");
    Tap("Laps");
    Tap("Option2");
    EXPECT_TRUE(ScreenReader::FindText("Three laps"));

    Tap("Laps");
    Tap(AreaOf("Parts").Center());
    EXPECT_FALSE(laps->IsOpen());
    EXPECT_FALSE(Named<Toggle>("Parts")->IsOn());
    EXPECT_EQ(Heard, "Laps=2 ");
}

TEST_F(GuiControls, InputFieldEditsWhileSelected) {
    ShowGallery();
    const auto field = Named<InputField>("PlayerName");
    Listen(field->OnSubmit, "submit");
    Listen(field->OnEndEdit, "end");
    Type("ignored");
    Tap("PlayerName");
    EXPECT_TRUE(Input::IsTextWanted());

    Type("<b>e\u0302\u0301x\n");
    PressKey(Key::LeftArrow);
    PressKey(Key::Backspace);
    Type("Ж");
    EXPECT_TRUE(ScreenReader::FindText("<b>Жx"));
    EXPECT_FALSE(ScreenReader::Find("Placeholder"));
    PressKey(Key::Return);
    EXPECT_EQ(Heard, "submit=<b>Жx end=<b>Жx ");
    EXPECT_FALSE(Input::IsTextWanted());

    field->SetText("");
    field->SetKind(InputKind::Integer);
    Tap("PlayerName");
    Type("-1a2-." + std::string(60, '8'));
    EXPECT_EQ(field->GetText(), "-12" + std::string(37, '8'));
    EXPECT_LT(AreaOf("Caret").Max().x, AreaOf("PlayerName").Max().x);
    Tap("Parts");
    EXPECT_FALSE(field->IsEditing());
}

}  // namespace
}  // namespace engine
