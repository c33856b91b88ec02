#include "race/hud/controls/gestures.h"

#include "common/math/math_kit.h"
#include "engine/core/frame_time.h"
#include "engine/math/scalar.h"

namespace race {

void SteerControl::ChangeSensitive(float sensitive) {
    constexpr float GentlestPower = 0.75f;
    constexpr float SharpestPower = 0.1f;
    if (auto* const curve = dynamic_cast<LatePowerCurve*>(_curve.get()))
        curve->ChangePower(Math::Lerp(GentlestPower, SharpestPower, sensitive));
}

void SteerControl::OnPointerDown(Vector2 pointerPosition, float lastInput) {
    _startPointer = pointerPosition.x - SteerToOffset(lastInput);
    _currentPointer = pointerPosition.x;
}

void SteerControl::OnDrag(Vector2 pointerPosition) {
    _currentPointer = pointerPosition.x;
    _response(OffsetToSteer(_currentPointer - _startPointer));
}

float SteerControl::OffsetToSteer(float offset) const {
    const float deflection = MathKit::RemapClamp(offset, -_range, _range, -1, 1);
    return Math::Sign(deflection) * _curve->Evaluate(std::abs(deflection));
}

float SteerControl::SteerToOffset(float steer) const {
    return Math::Clamp(Math::Sign(steer) * _curve->Sample(std::abs(steer)), -1, 1) * _range;
}

void LaneControl::ChangeSensitive(float sensitive) {
    _range = Math::Lerp(_minRange, _maxRange, sensitive);
}

void LaneControl::OnPointerDown(Vector2 pointerPosition, float lastInput) {
    _center = pointerPosition.x - _range * lastInput;
    OnDrag(pointerPosition);
}

void LaneControl::OnDrag(Vector2 pointerPosition) {
    _response(MathKit::RemapClamp(pointerPosition.x - _center, -_range, _range, -1, 1));
}

void BrakeControl::OnDrag(Vector2 pointerPosition) {
    _currentPointer = pointerPosition.y;
    _response(Math::Clamp01((_startPointer - _ignoreRange - _currentPointer) / _range));
}

void DoubleTapControl::OnPointerDown() {
    _startPressTime = Time::PreciseUnscaledNow();
}

void DoubleTapControl::OnPointerUp() {
    const double now = Time::PreciseUnscaledNow();
    const double earliest = now - Time::UnscaledDelta();  // A slow frame hears late that the finger has left.
    const bool isTap = earliest - _startPressTime < _tapThreshold;
    if (isTap && earliest - _lastTapTime < _maxDelay && !_isBlockControl) _doubleTapEvent();
    _lastTapTime = isTap ? now : 0;
}

}  // namespace race
