#include "menu/showroom/avatar/joystick.h"

#include <cmath>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"

namespace menu {

DESCRIBE(JoystickTorvic, FIELD(startUI).Optional(), FIELD(currentUI).Optional(), FIELD(canvas).Optional(),
         FIELD(maxCurrentUIDistance), FIELD(hideUIOnRelease), FIELD(OnClick), FIELD(OnStartDragEvt),
         FIELD(OnPointerDownEvt), FIELD(OnPointerUpEvt));

namespace {

constexpr Vector3 OutOfSight(-10'000, -10'000, -10'000);

}  // namespace

void JoystickTorvic::WhenCreated() {
    if (startUI && currentUI && !canvas) canvas = Canvas::RootOf(this);
    if (!HasImages()) return;

    _startUIBasePos = startUI->GetRectTransform()->AnchoredPosition();
    _currentUIBasePos = currentUI->GetRectTransform()->AnchoredPosition();
    if (std::abs(maxCurrentUIDistance + 1) < 0.001f) {
        maxCurrentUIDistance = startUI->GetRectTransform()->LocalRect().width * 0.5f;
    }
    SetUIPosToRelease();
}

void JoystickTorvic::SetUIPosToRelease() {
    if (!HasImages()) return;
    startUI->GetRectTransform()->SetAnchoredPosition(_startUIBasePos);
    currentUI->GetRectTransform()->SetAnchoredPosition(_currentUIBasePos);
    if (!hideUIOnRelease) return;
    startUI->GetTransform()->SetPosition(OutOfSight);
    currentUI->GetTransform()->SetPosition(OutOfSight);
}

Vector3 JoystickTorvic::ScreenToCanvasPosition(Vector2 screenPosition) const {
    const auto point = GetRectTransform()->ScreenToLocal(screenPosition);
    return point ? GetTransform()->TransformPoint(Vector3(*point, 0)) : OutOfSight;
}

void JoystickTorvic::OnPointerDown(const PointerEvent& event) {
    startDragPosition = event.PressPosition;
    isDraged = false;
    isOnEnter = true;
    if (HasImages()) {
        startUI->GetTransform()->SetPosition(ScreenToCanvasPosition(event.Position));
        currentUI->GetTransform()->SetPosition(ScreenToCanvasPosition(event.Position));
    }
    OnPointerDownEvt.Raise();
}

void JoystickTorvic::OnBeginDrag(const PointerEvent& event) {
    isDraged = true;
    startDragPosition = event.PressPosition;
    OnStartDragEvt.Raise();
}

void JoystickTorvic::OnDrag(const PointerEvent& event) {
    const Vector2 way = event.Position - startDragPosition;
    deltaValue = event.Delta;
    const float radius = maxCurrentUIDistance * (canvas ? canvas->ScaleFactor() : 1);  // In pixels.
    dirValue = Normalized(way) * Math::Clamp01(Length(way) / radius);
    CurrentJoystickState = JoyStickState::Dragging;
    _currentFrame = Time::FrameCount();
    if (!HasImages()) return;

    currentUI->GetTransform()->SetPosition(ScreenToCanvasPosition(startDragPosition + dirValue * radius));
}

void JoystickTorvic::OnEndDrag(const PointerEvent& event) {
    deltaValue = {};
    dirValue = {};
    startDragPosition = event.PressPosition;
}

void JoystickTorvic::OnPointerUp(const PointerEvent& event) {
    if (!isDraged) OnClick.Raise(event);
    isOnEnter = false;
    CurrentJoystickState = JoyStickState::Idle;
    SetUIPosToRelease();
    OnPointerUpEvt.Raise();
}

void JoystickTorvic::LateInFrame() {
    if (_currentFrame == Time::FrameCount()) return;
    deltaValue = {};
    if (CurrentJoystickState == JoyStickState::Dragging) CurrentJoystickState = JoyStickState::Holding;
}

}  // namespace menu
