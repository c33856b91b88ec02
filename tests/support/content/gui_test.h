#pragma once

#include <string>
#include <string_view>

#include "engine/gui/rect_transform.h"
#include "engine/gui/screen_reader.h"
#include "engine/platform/key.h"
#include "tests/support/content/render_test.h"

namespace test {

/// Works the GUI as a player does, through real input events. The screen is 1080 by 1920, so a pixel is a unit. Objects
/// are named as for `ScreenReader::Find`; one that is hidden, or that a press would not reach, throws. Every action
/// runs the frames that it takes.
class GuiTest : public RenderTest {
protected:
    GuiTest();

    /// Shows one object, or a list of them, on a canvas of their own, lays them out and gives the canvas's object.
    engine::Weak<engine::SceneObject> ShowScreen(const std::string& yaml);

    /// Adds a scene of the built content, and lays it out.
    void ShowScene(const std::string& key);

    static engine::Vector2 PointOf(std::string_view name);
    /// In pixels, whether it is visible or not.
    static engine::Rect AreaOf(std::string_view name) { return Named<engine::RectTransform>(name)->ScreenRect(); }

    void Press(engine::Vector2 point, int finger = 0);
    void MoveTo(engine::Vector2 point, int finger = 0);
    void Release(engine::Vector2 point, int finger = 0);

    void Tap(engine::Vector2 point) { Hold(point, 0); }
    void Tap(std::string_view name) { Tap(PointOf(name)); }
    void Hold(engine::Vector2 point, double seconds);
    void Hold(std::string_view name, double seconds) { Hold(PointOf(name), seconds); }
    /// Comes to rest before it lifts, so nothing glides on.
    void Drag(engine::Vector2 from, engine::Vector2 to);
    void Drag(std::string_view name, engine::Vector2 by) { Drag(PointOf(name), PointOf(name) + by); }
    /// Lifts at full speed.
    void Flick(engine::Vector2 from, engine::Vector2 to);

    void Type(std::string text);
    void PressKey(engine::Key key);

private:
    void Slide(engine::Vector2 from, engine::Vector2 to);
};

}  // namespace test
