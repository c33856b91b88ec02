/*
 * Turns gestures into input events and runs a frame after posting them, so the screen has reacted
 * before the next step. Hold, Drag and Flick are put together from Press, MoveTo and Release.
 */
#include "tests/support/content/gui_test.h"

#include <sstream>

#include "engine/platform/input.h"
#include "engine/platform/screen.h"

namespace test {

using engine::Vector2;

GuiTest::GuiTest() {
    engine::Screen::Resize(1080, 1920);
}

engine::Weak<engine::SceneObject> GuiTest::ShowScreen(const std::string& yaml) {
    // Every line moves two spaces in, to sit below "children": "- name: A" becomes "  - name: A".
    // A single object nests in the same way.
    std::string nested = "name: Canvas\ncanvas: true\nchildren:\n";
    std::istringstream lines(yaml);
    for (std::string line; std::getline(lines, line);) nested += "  " + line + '\n';

    const auto canvas = LoadObjects(nested);
    RunFrames();
    return canvas;
}

void GuiTest::ShowScene(const std::string& key) {
    engine::Scenes::Activate(key, engine::LoadMode::Additive, engine::Scenes::Build(key));
    RunFrames();
}

Vector2 GuiTest::PointOf(std::string_view name) {
    const auto object = engine::ScreenReader::Find(name);
    if (!object) throw engine::MissingError(fmt::format("'{}' is not on the screen", name));

    const auto point = engine::ScreenReader::PressPoint(object);
    if (!point) throw engine::MissingError(fmt::format("A press does not reach '{}'", name));
    return *point;
}

void GuiTest::Press(Vector2 point, int finger) {
    engine::Input::PostPointerDown(point, finger);
    RunFrames();
}

void GuiTest::MoveTo(Vector2 point, int finger) {
    engine::Input::PostPointerMove(point, finger);
    RunFrames();
}

void GuiTest::Release(Vector2 point, int finger) {
    engine::Input::PostPointerUp(point, finger);
    RunFrames();
}

// Even with 0 seconds, Press and Release run a frame each, so a tap goes down and up in different
// frames.
void GuiTest::Hold(Vector2 point, double seconds) {
    Press(point);
    RunSeconds(seconds);
    Release(point);
}

void GuiTest::Drag(Vector2 from, Vector2 to) {
    Slide(from, to);
    // Half a second is 30 frames at the usual rate, with the finger down and still.
    RunSeconds(0.5);
    Release(to);
}

void GuiTest::Flick(Vector2 from, Vector2 to) {
    Slide(from, to);
    Release(to);
}

void GuiTest::Type(std::string text) {
    engine::Input::PostText(std::move(text));
    RunFrames();
}

void GuiTest::PressKey(engine::Key key) {
    // Both events are posted before the one frame that follows.
    engine::Input::PostKeyDown(key);
    engine::Input::PostKeyUp(key);
    RunFrames();
}

void GuiTest::Slide(Vector2 from, Vector2 to) {
    constexpr int steps = 5;
    Press(from);
    // From 0 to 100 the finger visits 20, 40, 60, 80 and 100, a frame apart, and stays down for
    // the caller to lift. Without the cast, the whole-number division would give 0 until the last
    // step.
    for (int step = 1; step <= steps; ++step) MoveTo(engine::Lerp(from, to, static_cast<float>(step) / steps));
}

}  // namespace test
