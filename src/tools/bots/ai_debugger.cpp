/*
 * Tools for watching bots and for driving without the player. `AIDebuggerManager` collects the
 * brains once and hands one at a time to `AIDebugger`, which refreshes its text and marker every
 * frame. `LineUI` and `DemoCarAutoDrive` work independently of them: one stretches a rectangle
 * between two others, the other holds fixed inputs while it is enabled.
 */
#include "tools/bots/ai_debugger.h"

#include <cmath>

#include "engine/core/describe.h"
#include "engine/scene/scene.h"
#include "race/bots/behaviours/combat_behaviours.h"
#include "race/bots/behaviours/pacing.h"
#include "race/vehicle/driving/control_attachments.h"
#include "race/vehicle/player.h"

namespace tools {

DESCRIBE(AIDebugger, FIELD(_text), FIELD(_target));
DESCRIBE(AIDebuggerManager, FIELD(_debugger), METHOD(Previous), METHOD(Next));
DESCRIBE(LineUI, FIELD(Square), FIELD(LineThickness), FIELD(Start), FIELD(End));
DESCRIBE(DemoCarAutoDrive, FIELD(_steer), FIELD(_accel));

void AIDebugger::WhenStarted() {
    _canvas = Canvas::RootOf(this);
    _camera = Camera::Main();
}

void AIDebugger::EachFrame() {
    if (!_brain) return;
    _text->SetText(Describe());
    PlaceMarker();
}

// A brain without one of these actions simply has no lines for it.
std::string AIDebugger::Describe() const {
    std::string text = _brain->Name() + "\n";
    if (const auto item = _brain->Find<UseItemAction>()) text += fmt::format("Item CD: {:.2f}\n", item->Timer());
    if (const auto skill = _brain->Find<CastSkillAction>()) text += fmt::format("Skill CD: {:.2f}\n", skill->Timer());
    if (const auto pace = _brain->Find<SpeedAdjustor>()) {
        text += fmt::format("Desired distance: {:.2f}\nCurrent distance: {:.2f}\nStat scale: {:.2f}\n",
                            pace->DesiredDistance(), pace->Distance(), pace->Scale());
    }
    return text;
}

void AIDebugger::PlaceMarker() const {
    const auto car = _brain->Target();
    if (!_camera || !car) return;

    // What is behind the camera is marked at the bottom.
    Vector3 point = _camera->WorldToScreenPoint(car->GetTransform()->Position());
    if (point.z <= 0) point = {_camera->PixelSize().x / 2, 0, 0};
    const Vector2 middle = RectTransform::Of(_canvas)->Size() / 2.0f;
    // Turns pixels from the corner into canvas units from the middle. On a canvas of 960 by 540
    // with a scale of 2, the pixel (1440, 540) becomes (720, 270), then (240, 0).
    _target->SetAnchoredPosition(Vector2(point) / _canvas->ScaleFactor() - middle);
}

void AIDebuggerManager::WhenStarted() {
    _brains = Scenes::FindAll<UtilityCarAI>();
    if (_brains.empty()) return SetEnabled(false);
    // A step of 0 shows the first brain.
    Step(0);
}

void AIDebuggerManager::Step(int by) {
    if (!IsEnabled() || _brains.empty()) return;
    const int count = static_cast<int>(_brains.size());
    // Adding `count` keeps the remainder from going negative: of four brains, going back from 0
    // gives (0 - 1 + 4) % 4 = 3, the last.
    _pointer = (_pointer + by + count) % count;
    _debugger->SetBrain(_brains[_pointer]);
}

void LineUI::LateInFrame() {
    const Vector2 from = Start->AnchoredPosition();
    const Vector2 way = End->AnchoredPosition() - from;
    // The square is centred on the midpoint, so its pivot must be in its middle. From (0, 0) to
    // (30, 40) it sits at (15, 20), is 50 long and is turned by about 53 degrees.
    Square->SetAnchoredPosition(from + way / 2.0f);
    Square->SetLocalEulerAngles({0, 0, std::atan2(way.y, way.x) * Math::Rad2Deg});
    Square->SetSizeDelta({Length(way), LineThickness});
}

void DemoCarAutoDrive::WhenEnabled() {
    const auto car = Player::CurrentCar();
    if (!car) return;
    SetControlled(false);
    _machine = car->Machine;
    // The inputs are set once, not every frame, after the player's control attachment has been
    // disabled.
    _machine->SetControl(_steer, _accel);
}

void DemoCarAutoDrive::WhenDisabled() {
    // Empty when there was no car to take over, so there is nothing to give back.
    if (!_machine) return;
    _machine->SetControl(0, 0);
    SetControlled(true);
}

void DemoCarAutoDrive::SetControlled(bool isControlled) {
    const auto car = Player::CurrentCar();
    if (!car) return;
    car->IsAutoDrive = isControlled;
    if (const auto control = car->FindAttachment<BaseControlAttachment>()) control->SetEnabled(isControlled);
}

}  // namespace tools
