#include "race/hud/controls/input_controller.h"

#include <algorithm>

#include "common/events/static_event_broker.h"
#include "engine/core/describe.h"
#include "engine/platform/input.h"
#include "engine/platform/screen.h"
#include "race/session/control_manager.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/driving/control_attachments.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(BaseCarControlUI);
DESCRIBE(InputController, FIELD(_zoneReceive), FIELD(_swipeThreshol));

namespace {

constexpr float LongestTap = 0.15f;
constexpr float DoubleTapWindow = 0.25f;
constexpr float ShortestLaneDrag = 0.15f;
constexpr float LongestLaneDrag = 0.45f;
constexpr float FullSteerDrag = 0.135f;
constexpr float SteerDeadZone = 0.05f;
constexpr float SteerPower = 0.75f;
/// Of the screen's width, so that a window narrower than a phone asks for no longer swipes.
constexpr float LongestSwipe = 0.1f;

}  // namespace

void InputController::Refresh() {
    _inputReciever->Refresh();
    _brakeControl.Refresh();
}

void InputController::ResetCheck() {
    _hasTriggeredSwipeThresholdReached = false;
    _startDragX.reset();
}

void InputController::OnPointerDown(const PointerEvent& event) {
    ResetCheck();
    _startDragX = event.Position.x;
    if (++_pointerCount != 1) return;

    _currentPoint = event.Position / Unit() - Vector2(0.5f, 0.5f);
    _controller->Active();  // First, since it sets the input that the steering carries on from.
    _doubleTapControl->OnPointerDown();
    _inputReciever->OnPointerDown(_currentPoint, _controller->RawInput);
    _brakeControl.OnPointerDown(_currentPoint);
}

void InputController::OnDrag(const PointerEvent& event) {
    ReportSwipe(event.Position.x);
    if (!IsPressing()) return;

    _currentPoint += event.Delta / Unit();
    _inputReciever->OnDrag(_currentPoint);
    _brakeControl.OnDrag(_currentPoint);
}

void InputController::OnPointerUp(const PointerEvent&) {
    if (--_pointerCount <= 0) Release();
}

void InputController::WhenCreated() {
    _manager = ControlManager::Instance();
    _controller = Player::CurrentCar()->FindAttachment<BaseControlAttachment>();
    _doubleTapControl.emplace(LongestTap, DoubleTapWindow, Bind(_controller, &BaseControlAttachment::UseNitro));

    const Action<float> steer = Bind(_controller, &BaseControlAttachment::ReceiveInput);
    if (_zoneReceive) {
        _inputReciever = std::make_unique<LaneControl>(ShortestLaneDrag, LongestLaneDrag, steer);
    } else {
        _inputReciever = std::make_unique<SteerControl>(
            FullSteerDrag, std::make_unique<LatePowerCurve>(SteerDeadZone, SteerPower), steer);
    }
    ChangeSensitivity(ControlManager::Sensitivity());
}

void InputController::WhenEnabled() {
    Broker().SetLockDoubleTapControl += Bind(this, &InputController::LockDoubleTapControl);
    _manager->OnChangeSensitivity += Bind(this, &InputController::ChangeSensitivity);
    _manager->ResetCheckSwipeThreshol += Bind(this, &InputController::ResetCheck);
}

void InputController::WhenDisabled() {
    Broker().SetLockDoubleTapControl -= Bind(this, &InputController::LockDoubleTapControl);
    if (!_manager) return;
    _manager->OnChangeSensitivity -= Bind(this, &InputController::ChangeSensitivity);
    _manager->ResetCheckSwipeThreshol -= Bind(this, &InputController::ResetCheck);
}

void InputController::EachFrame() {
    if (!IsPressing() || Input::IsPointerHeld()) return;
    Log::Info("Force to change pointer count");
    Release();
}

Vector2 InputController::Unit() const {
    const Vector2 screen = Screen::Size();
    return {_zoneReceive ? screen.x : screen.y, screen.y};
}

void InputController::ReportSwipe(float x) {
    if (!_startDragX) _startDragX = x;
    const float moved = x - *_startDragX;
    const float threshold = std::min(_swipeThreshol, LongestSwipe * Screen::Size().x);
    if (_hasTriggeredSwipeThresholdReached || std::abs(moved) < threshold) return;
    _hasTriggeredSwipeThresholdReached = true;
    _manager->OnHorizontalSwipeThresholdReached.Raise(Math::Sign(moved));
}

void InputController::Release() {
    _pointerCount = 0;
    _controller->Inactive();
    _brakeControl.OnPointerUp();
    _doubleTapControl->OnPointerUp();
}

}  // namespace race
