#include "engine/gui/controls/scroll_view.h"

#include <cmath>
#include <utility>

#include <glm/common.hpp>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"

namespace engine {

DESCRIBE_ENUM(ScrollLimit, Elastic, Clamped, None);
DESCRIBE(ScrollView, FIELD(_content).Optional(), FIELD(_viewport).Optional(), FIELD(_horizontalScrollbar).Optional(),
         FIELD(_verticalScrollbar).Optional(), FIELD(_horizontal), FIELD(_vertical), FIELD(_limit), FIELD(_inertia),
         FIELD(_deceleration), FIELD(_springSeconds), FIELD(OnValueChanged), METHOD(StopMovement),
         METHOD(SetHorizontalPosition), METHOD(SetVerticalPosition));

namespace {

constexpr float UnitsPerNotch = 160;
constexpr float RestingSpeed = 4;
constexpr float RestingDistance = 0.1f;
/// How quickly, a second, the velocity follows the finger.
constexpr float VelocityResponse = 20;
constexpr float RubberStiffness = 0.55f;

/// How far the content gives when it is pulled past its end; never the whole view.
Vector2 Stretch(Vector2 pulled, Vector2 view) {
    return pulled * RubberStiffness / (glm::abs(pulled) * RubberStiffness / glm::max(view, 1.0f) + 1.0f);
}

Vector2 PullFor(Vector2 stretch, Vector2 view) {
    return stretch / RubberStiffness / glm::max(1.0f - glm::abs(stretch) / glm::max(view, 1.0f), 0.01f);
}

}  // namespace

void ScrollView::SetContent(Weak<RectTransform> content) {
    _content = content;
    _drag.reset();
    StopMovement();
}

Vector2 ScrollView::NormalizedPosition() const {
    if (!_content) return {0, 1};

    const Rect view = Viewport()->LocalRect();
    const Rect content = ContentBounds();
    Vector2 position = _content->Pivot();
    for (const Axis axis : {AxisX, AxisY}) {
        const float hidden = content.Size()[axis] - view.Size()[axis];
        if (hidden > RestingDistance) position[axis] = (view.Min()[axis] - content.Min()[axis]) / hidden;
    }
    return position;
}

void ScrollView::SetNormalizedPosition(Vector2 position) {
    SetPositionOn(AxisX, position.x);
    SetPositionOn(AxisY, position.y);
}

void ScrollView::Reveal(Weak<RectTransform> item) {
    Layout::FlushFor(_content);
    const Rect view = Viewport()->LocalRect();
    const Rect bounds = item->BoundsIn(*Viewport());
    const Vector2 shift = glm::max(view.Min() - bounds.Min(), 0.0f) + glm::min(view.Max() - bounds.Max(), 0.0f);
    Shift((shift - Overshoot(shift)) * Freedom());
    StopMovement();
}

void ScrollView::OnBeginDrag(const PointerEvent& event) {
    const auto finger = Viewport()->ScreenToLocal(event.Position - event.Delta);
    if (_drag || !_content || !finger) return;

    StopMovement();
    _drag = {.PointerId = event.PointerId, .Finger = *finger};
}

void ScrollView::OnDrag(const PointerEvent& event) {
    const auto finger = Viewport()->ScreenToLocal(event.Position);
    if (!_drag || _drag->PointerId != event.PointerId || !_content || !finger) return;

    // Each step starts from where the content is now, so code may move it in the middle of a drag.
    const Vector2 view = Viewport()->Size();
    const Vector2 stretched = Overshoot();
    const Vector2 free = (*finger - std::exchange(_drag->Finger, *finger)) + PullFor(stretched, view) - stretched;
    const Vector2 pulled = Overshoot(free);
    const Vector2 shift =
        (free - pulled + (_limit == ScrollLimit::Elastic ? Stretch(pulled, view) : Vector2())) * Freedom();
    Shift(shift);
    _drag->Travelled += shift;
}

void ScrollView::OnEndDrag(const PointerEvent& event) {
    if (!_drag || _drag->PointerId != event.PointerId) return;

    if (_drag->Travelled != Vector2()) FollowFinger();
    _drag.reset();
}

bool ScrollView::WantsDrag(Vector2 direction) const {
    return Scrolls(std::abs(direction.x) > std::abs(direction.y) ? AxisX : AxisY);
}

void ScrollView::OnWheel(const PointerEvent& event) {
    if (!_content) return;

    const Vector2 notches = _vertical ? -event.Delta : Vector2(event.Delta.y - event.Delta.x, 0);
    const Vector2 shift = notches * UnitsPerNotch;
    Shift((shift - Overshoot(shift)) * Freedom());
    StopMovement();
}

void ScrollView::WhenCreated() {
    if (_horizontalScrollbar) _horizontalScrollbar->OnValueChanged += Bind(this, &ScrollView::SetHorizontalPosition);
    if (_verticalScrollbar) _verticalScrollbar->OnValueChanged += Bind(this, &ScrollView::SetVerticalPosition);
}

void ScrollView::WhenDisabled() {
    _drag.reset();
    StopMovement();
}

void ScrollView::LateInFrame() {
    if (!_content) return;

    if (Layout::IsPending()) Layout::Flush();
    if (_drag) {
        FollowFinger();
    } else if (Time::UnscaledDelta() > 0) {
        Glide(Time::UnscaledDelta());
    }
    Announce();
}

Rect ScrollView::ContentBounds() const {
    const Rect bounds = _content->BoundsIn(*Viewport());
    const Vector2 lacking = glm::max(Viewport()->Size() - bounds.Size(), 0.0f);
    return Rect::FromMinMax(bounds.Min() - lacking * _content->Pivot(),
                            bounds.Max() + lacking * (1.0f - _content->Pivot()));
}

Vector2 ScrollView::Overshoot(Vector2 shift) const {
    if (_limit == ScrollLimit::None) return {};

    const Rect view = Viewport()->LocalRect();
    const Rect content = ContentBounds();
    return (glm::max(content.Min() + shift - view.Min(), 0.0f) + glm::min(content.Max() + shift - view.Max(), 0.0f)) *
           Freedom();
}

void ScrollView::Shift(Vector2 shift) const {
    if (shift != Vector2()) _content->SetAnchoredPosition(_content->AnchoredPosition() + shift);
}

void ScrollView::SetPositionOn(Axis axis, float position) {
    if (!_content) return;

    Layout::FlushFor(_content);
    const Rect view = Viewport()->LocalRect();
    const Rect content = ContentBounds();
    Vector2 shift;
    shift[axis] = view.Min()[axis] - position * (content.Size()[axis] - view.Size()[axis]) - content.Min()[axis];
    Shift(shift);
    _velocity[axis] = 0;
}

void ScrollView::FollowFinger() {
    const float seconds = Time::UnscaledDelta();
    const Vector2 travelled = std::exchange(_drag->Travelled, {});
    if (_inertia && seconds > 0) _velocity = Lerp(_velocity, travelled / seconds, seconds * VelocityResponse);
}

void ScrollView::Glide(float seconds) {
    const Vector2 overshoot = Overshoot();
    Vector2 shift;
    for (const Axis axis : {AxisX, AxisY}) {
        float& speed = _velocity[axis];
        if (_limit == ScrollLimit::Elastic && std::abs(overshoot[axis]) > RestingDistance) {
            const float left = Math::SmoothDamp(overshoot[axis], 0, speed, _springSeconds, seconds);
            const bool hasArrived = std::abs(left) <= RestingDistance;
            shift[axis] = (hasArrived ? 0 : left) - overshoot[axis];
            if (hasArrived) speed = 0;
        } else {
            speed = _inertia && std::abs(speed) > RestingSpeed ? speed * std::pow(_deceleration, seconds) : 0;
            shift[axis] = speed * seconds;
        }
    }
    if (_limit == ScrollLimit::Clamped) {
        const Vector2 excess = Overshoot(shift);
        for (const Axis axis : {AxisX, AxisY}) {
            if (std::abs(excess[axis]) <= RestingDistance) continue;
            shift[axis] -= excess[axis];
            _velocity[axis] = 0;
        }
    }
    Shift(shift * Freedom());
}

void ScrollView::Announce() {
    const Rect view = Viewport()->LocalRect();
    const Rect content = ContentBounds();
    const auto isSame = [](const Rect& a, const Rect& b) {
        return Distance(a.Min(), b.Min()) + Distance(a.Max(), b.Max()) < RestingDistance;
    };
    if (isSame(view, _announcedView) && isSame(content, _announcedContent)) return;
    _announcedView = view;
    _announcedContent = content;

    const Vector2 position = NormalizedPosition();
    for (const Axis axis : {AxisX, AxisY}) {
        const auto bar = axis == AxisX ? _horizontalScrollbar : _verticalScrollbar;
        if (!bar) continue;

        const float length = content.Size()[axis];
        bar->SetHandleSize(length > 0 ? view.Size()[axis] / length : 1);
        bar->SetValueWithoutNotify(position[axis]);
    }
    OnValueChanged.Raise(position);
}

}  // namespace engine
