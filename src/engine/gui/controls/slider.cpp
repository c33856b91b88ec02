/*
 * Turns presses and drags along a track into a bounded value, and moves the handle and the fill to
 * match. FractionAt maps the pointer to a fraction of the track, the slider or scrollbar turns
 * that into a value, and SetValue constrains it, shows it and then raises the event. Both the
 * pointer and the anchors pass through Oriented, so the rest of the code counts from the track's
 * start whatever the direction.
 */
#include "engine/gui/controls/slider.h"

#include <utility>

#include "engine/core/describe.h"

namespace engine {

DESCRIBE_ENUM(SlideDirection, Right, Left, Up, Down);
DESCRIBE(TrackControl, FIELD(_value), FIELD(_direction), FIELD(OnValueChanged), METHOD(SetValue),
         METHOD(SetValueWithoutNotify));
DESCRIBE(Slider, FIELD(_minValue), FIELD(_maxValue), FIELD(_wholeNumbers), FIELD(_fill).Optional(),
         FIELD(_handle).Optional());
DESCRIBE(Scrollbar, FIELD(_handle), FIELD(_handleSize));

void TrackControl::SetValue(float value) {
    // Compared after constraining: a whole-number slider at 3 that is dragged to 3.4 rounds back
    // to 3 and raises nothing.
    const float before = _value;
    SetValueWithoutNotify(value);
    if (_value != before) OnValueChanged.Raise(_value);
}

void TrackControl::SetValueWithoutNotify(float value) {
    // A NaN never equals itself, so once stored it would count as a change on every call. The 0
    // still goes through Constrain and becomes 5 in a range from 5 to 10.
    _value = Constrain(std::isnan(value) ? 0 : value);
    ShowValue();
}

void TrackControl::WhenEnabled() {
    Control::WhenEnabled();
    // Brings a value that was loaded straight into the field within its limits and places the
    // parts, without an event.
    SetValueWithoutNotify(_value);
}

std::optional<float> TrackControl::FractionAt(Weak<RectTransform> track, const PointerEvent& event) const {
    const auto local = track->ScreenToLocal(event.Position);
    const Rect area = track->LocalRect();
    const Axis axis = TrackAxis();
    // A track without length would divide by zero. The fraction itself is not limited here: a
    // pointer beyond the end gives more than 1, and Constrain bounds the resulting value.
    if (!AcceptsInput() || !local || area.Size()[axis] <= 0) return std::nullopt;
    return Oriented(((*local)[axis] - area.Min()[axis]) / area.Size()[axis]);
}

void TrackControl::AnchorBetween(Weak<RectTransform> part, float from, float to) const {
    if (!part) return;

    Vector2 min = part->AnchorMin();
    Vector2 max = part->AnchorMax();
    // Flipping swaps the order: for Left, 0 to 0.3 becomes 1 to 0.7, and min and max put it right.
    // The anchors of the other axis stay as they were.
    min[TrackAxis()] = std::min(Oriented(from), Oriented(to));
    max[TrackAxis()] = std::max(Oriented(from), Oriented(to));
    part->SetAnchors(min, max);
}

Axis TrackControl::TrackAxis() const {
    return _direction == SlideDirection::Right || _direction == SlideDirection::Left ? AxisX : AxisY;
}

float TrackControl::Oriented(float fraction) const {
    // Its own inverse, so it serves both from pointer to value and from value to anchors.
    return _direction == SlideDirection::Left || _direction == SlideDirection::Down ? 1 - fraction : fraction;
}

void Slider::SetRange(float min, float max) {
    _minValue = min;
    _maxValue = max;
    SetValue(Value());
}

void Slider::SetWholeNumbers(bool whole) {
    _wholeNumbers = whole;
    SetValue(Value());
}

void Slider::OnPointerDown(const PointerEvent& event) {
    Control::OnPointerDown(event);
    OnDrag(event);
}

void Slider::OnDrag(const PointerEvent& event) {
    // The parent is measured because the anchors are fractions of it. With neither part, the
    // slider's own rectangle is the track.
    const auto part = _handle ? _handle : _fill;
    if (const auto fraction = FractionAt(part ? part->ParentRect() : GetRectTransform(), event)) {
        SetNormalizedValue(*fraction);
    }
}

float Slider::Constrain(float value) const {
    // Clamping comes last, so rounding cannot leave the range: with a maximum of 2.5, 2.6 rounds
    // to 3 and ends as 2.5.
    return Math::Clamp(_wholeNumbers ? Math::Round(value) : value, _minValue, _maxValue);
}

void Slider::ShowValue() const {
    AnchorBetween(_fill, 0, NormalizedValue());
    AnchorBetween(_handle, NormalizedValue(), NormalizedValue());
}

void Scrollbar::SetHandleSize(float size) {
    _handleSize = Math::Clamp01(size);
    ShowValue();
}

void Scrollbar::OnPointerDown(const PointerEvent& event) {
    Control::OnPointerDown(event);
    const auto fraction = FractionAt(_handle->ParentRect(), event);
    if (!fraction) return;

    // A press beside the handle brings its middle there.
    _grip = *fraction - HandleStart();
    // With size 0.2 and value 0.5 the handle starts at 0.4. A press at 0.45 gives a grip of 0.05,
    // while one at 0.9 gives 0.5, outside the handle, so the grip becomes 0.1.
    if (_grip < 0 || _grip > _handleSize) _grip = _handleSize / 2;
    OnDrag(event);
}

void Scrollbar::OnDrag(const PointerEvent& event) {
    const auto fraction = FractionAt(_handle->ParentRect(), event);
    // The inverse of HandleStart: a pointer at 0.45 with grip 0.05 gives 0.4 / 0.8 = 0.5, so a
    // press on the handle does not make it jump. A full-size handle would divide by zero.
    if (fraction && _handleSize < 1) SetValue((*fraction - _grip) / (1 - _handleSize));
}

/// Where everything is in view there is nothing to scroll, and no handle.
void Scrollbar::ShowValue() const {
    _handle->GetObject()->SetActive(_handleSize < 1);
    AnchorBetween(_handle, HandleStart(), HandleStart() + _handleSize);
}

}  // namespace engine
