/*
 * Drives the GUI through a virtual display with mouse and keyboard commands, so that presses,
 * drags and typing reach the controls by way of a real window. Each step sends one string of
 * commands, then runs frames until the control shows the result or five seconds have passed.
 */
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/input_field.h"
#include "engine/gui/controls/scroll_view.h"
#include "engine/platform/screen.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/virtual_display.h"

namespace engine {
namespace {

// The display is the first base, so it exists before GuiTest is constructed and outlives it.
class GuiInRealWindow : private test::VirtualDisplay, public test::GuiTest {
protected:
    GuiInRealWindow() {
        Screen::Resize(270, 480);
        Graphics::OpenWindow("GUI under test");
        RunFrames(2);
    }

    static void Send(const std::string& commands) { VirtualDisplay::Send("GUI under test", commands); }

    // Points count y upwards and the command counts it downwards: at height 480, a y of 100
    // becomes 380.
    static std::string MouseTo(Vector2 point) {
        return fmt::format(" mousemove --window %1 {:.0f} {:.0f} ", point.x, Screen::Size().y - point.y);
    }
};

TEST_F(GuiInRealWindow, MousePressesAButtonDragsAListAndTypesIntoAField) {
    ShowScene("gallery/gui_layouts");
    bool isClicked = false;
    Named<Button>("Race")->OnClick += [&] { isClicked = true; };
    Send("windowfocus --sync %1" + MouseTo(PointOf("Race")) + "click 1");
    EXPECT_TRUE(RunUntil([&] { return isClicked; }, 5));

    const Vector2 grip = PointOf("Standings");
    Send(MouseTo(grip) + "mousedown 1" + MouseTo(grip + Vector2(0, 50)) + "mouseup 1");
    EXPECT_TRUE(RunUntil([] { return Named<ScrollView>("Standings")->Content()->AnchoredPosition().y > 150; }, 5));

    const auto field = Named<InputField>("PlayerName");
    Send(MouseTo(PointOf("PlayerName")) + "click 1");
    ASSERT_TRUE(RunUntil([&] { return field->IsEditing(); }, 5));
    RunFrames();
    // BackSpace takes the x away again: a, ax, a, ac, ace.
    Send("key a x BackSpace c e");
    EXPECT_TRUE(RunUntil([&] { return field->GetText() == "ace"; }, 5));
}

}  // namespace
}  // namespace engine
