/*
 * Opens the tools' test scenes, or builds small ones from text, and works them by taps, keys and
 * sliders. The results are read from the scene itself: numbers of children, places on the screen,
 * points of contact. Changes mostly need a few frames before they can be seen, hence the frames
 * run after a scene is shown. The hot key test needs neither a scene nor the game.
 */
#include "engine/content/content.h"
#include "engine/gui/canvas.h"
#include "engine/platform/platform.h"
#include "engine/platform/preferences.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/game/root_test.h"
#include "tools/cars/car_loader.h"
#include "tools/effects/slider_editors.h"
#include "tools/geometry/shapes.h"
#include "tools/items/tool_helper.h"
#include "tools/scenery/random_object_generator.h"
#include "tools/scenery/speed_graph.h"
#include "tools/shortcuts/key_code_listener.h"

namespace tools {
namespace {

class TestScenes : public test::WithRoot<test::GuiTest, RootLayer::Tools> {
protected:
    // The tools' content is mounted before the root is set up, so it is there when the tools'
    // layer starts.
    void SetUp() override {
        Content::Mount(Platform::ReadOnlyFolder() / "tool_content");
        WithRoot::SetUp();
    }
};

TEST_F(TestScenes, WhatWasScatteredCanBeTakenBackAndCleared) {
    ShowScene("test_Scattering");
    RunFrames(2);
    const auto scatterer = Named<RandomObjectGenerator>("Scatterer")->GetObject();
    EXPECT_EQ(scatterer->ChildCount(), 12);
    Tap("Scatter");
    // A further batch of 12 joins the first. Taking back removes one batch, while clearing removes
    // whatever is left.
    EXPECT_EQ(scatterer->ChildCount(), 24);
    Tap("TakeBack");
    EXPECT_EQ(scatterer->ChildCount(), 12);
    Tap("Clear");
    EXPECT_EQ(scatterer->ChildCount(), 0);

    // The keys work whether the shortcuts are in view or not.
    EXPECT_FALSE(ScreenReader::FindText("B - Scatter"));
    // Does the same as a tap on Scatter, here from an empty start: 0 + 12.
    PressKey(Key::B);
    EXPECT_EQ(scatterer->ChildCount(), 12);
    Tap("ShowShortcuts");
    RunFrames(2);
    EXPECT_TRUE(ScreenReader::FindText("B - Scatter"));
}

TEST_F(TestScenes, ShortcutsStandAtTheirPixels) {
    ShowScene("test_Widgets");
    RunFrames(2);
    // The first button of the second player's row: 10 from the left and 175 from the top, 70 by 25.
    const auto label = ScreenReader::FindText("D-Right");
    ASSERT_TRUE(label);
    // The text is a child of the button, and the button's area is the one to measure.
    const Rect area = RectTransform::Of(label->GetObject()->Parent())->ScreenRect();
    EXPECT_NEAR(area.x, 10, 0.1);
    // Screen heights count from the bottom of 1920, so the upper edge, 175 from the top, lies at
    // 1745.
    EXPECT_NEAR(area.y + area.height, 1920 - 175, 0.1);
    EXPECT_NEAR(area.width, 70, 0.1);
    Tap(area.Center());
    EXPECT_TRUE(ScreenReader::FindText("Right"));
    Tap(RectTransform::Of(ScreenReader::FindText("S-Stop"))->ScreenRect().Center());
    EXPECT_TRUE(ScreenReader::FindText("Stop"));
}

TEST_F(TestScenes, PolygonsCrossAndSweptOnesTouchWhereTheyFirstMeet) {
    // Second is First moved by half a unit both ways. Moving has its offset added to its corners
    // and so reaches from 1.5 to 2.5, which overlaps Standing between 2 and 3.
    LoadObjects(R"(
- name: First
  PreviewPolygon: {Vertices: [[0, 0], [1, 0], [1, 1], [0, 1]], outline: .}
  LineRenderer: {}
- name: Second
  PreviewPolygon: {Vertices: [[0.5, 0.5], [1.5, 0.5], [1.5, 1.5], [0.5, 1.5]], outline: .}
  LineRenderer: {}
- name: Moving
  PreviewMovingPolygon: {Vertices: [[0, 0], [1, 0], [1, 1], [0, 1]], Offset: [1.5, 0.2], LastMovement: [1.5, 0], outline: .}
  LineRenderer: {}
- name: Standing
  PreviewMovingPolygon: {Vertices: [[2, 0], [3, 0], [3, 2], [2, 2]], outline: .}
  LineRenderer: {}
- {name: Mark, LineRenderer: {}}
- name: Screen
  canvas: true
  PreviewPolygonIntersect: {Polygon1: First, Polygon2: Second, label: Label}
  PreviewMovingPolygonCollision: {ShapeA: Moving, ShapeB: Standing, label: Label, mark: Mark}
  children: {name: Label, text: ''}
)");
    RunFrames(2);
    const auto crossing = Named<PreviewPolygonIntersect>("Screen");
    // Stops the test if there are fewer points, since both are read below.
    ASSERT_EQ(crossing->Intersections.size(), 2);
    // First's right side meets Second's lower side here. The other point is where First's upper
    // side meets Second's left side.
    EXPECT_EQ(crossing->Intersections[0], Vector2(1, 0.5f));
    EXPECT_EQ(crossing->Intersections[1], Vector2(0.5f, 1));

    // Its right side, at 2.5 now, came from 1 and met the other's left side at 2.
    const auto contact = Named<PreviewMovingPolygonCollision>("Screen");
    EXPECT_TRUE(contact->Collided);
    // The points are given where the shapes are now, not where they met. Their distance of 0.5 is
    // how far the one has gone into the other.
    EXPECT_NEAR(contact->ContactPointA.x, 2.5, 1e-5);
    EXPECT_NEAR(contact->ContactPointB.x, 2, 1e-5);
}

TEST_F(TestScenes, ASliderScrubsAnEffect) {
    ShowScene("test_EffectSliders");
    RunFrames(2);
    const auto comet = RectTransform::Of(Named("Comet"));
    const auto slider = Named<Slider>("Moment");
    slider->SetValue(0.3f);  // Half way through the first phase.
    EXPECT_NEAR(comet->AnchoredPosition().x, -40, 1e-3);
    EXPECT_NEAR(comet->SizeDelta().x, 200, 1e-3);
    // The first phase ends at 0.6, so this is half way through the rest, and the effect is half
    // faded.
    slider->SetValue(0.8f);
    EXPECT_NEAR(Named<EditAttrParticle>("Comet")->Alpha(), 0.5, 1e-3);
    // Going back must restore the alpha as well as the place, so each moment has to set the whole
    // state and not just what changes from there on.
    slider->SetValue(0);
    EXPECT_NEAR(comet->AnchoredPosition().x, -380, 1e-3);
    EXPECT_EQ(Named<EditAttrParticle>("Comet")->Alpha(), 1);
}

TEST_F(TestScenes, ACarIsBuiltFromTheDesignAlone) {
    ShowScene("test_Cars");
    const auto loader = Named<CarLoader>("TestScreen");
    loader->getCarData = {.carId = 101, .surfaceId = 10101};
    Await(loader->LoadCarTest());
    const auto car = Named("Stand")->Child(0);
    // Although it is asked for 301, it gives the car that already stands there.
    EXPECT_EQ(Await(CarLoader::GetCarModel(301, nullptr, 0)), car);

    // Loading again replaces the car: the stand still has one child, and the handle to the old car
    // has become empty.
    Await(loader->LoadCarTest());
    EXPECT_EQ(Named("Stand")->ChildCount(), 1);
    EXPECT_FALSE(car);
}

TEST(HotKeys, AreReadAndWritten) {
    using namespace IngameTestItemTool;
    // The letter becomes small and the signs behind it get a fixed order, so two ways to write the
    // same keys compare as equal.
    EXPECT_EQ(ToolHelper::ToString(ToolHelper::ToHotKey("K#&")), "k&#");
    EXPECT_EQ(ToolHelper::ToHotKey("K"), ToolHelper::ToHotKey("k"));
    EXPECT_EQ(ToolHelper::UpdateHotKey().at(ToolHelper::ToHotKey("=")), Ability::Identity::Magnet);
    // Class and method are looked up by their names as text, so renaming either in the code breaks
    // the lookup without an error from the compiler.
    EXPECT_TRUE(ToolHelper::GetMethodOnAssembly("SpeedGraph", "SetEnabled"));
    EXPECT_FALSE(ToolHelper::GetMethodOnAssembly("SpeedGraph", "Fly"));
}

}  // namespace
}  // namespace tools
