/*
 * Moves a content rectangle inside a viewport. Drag events shift the content at once and record
 * the movement, from which the release sets the speed and direction of a glide. `EachFrame`
 * advances that glide, then clamps the position, whatever moved it. `Freedom` masks the axis that
 * does not scroll, and `Lowest` and `Highest` derive the ends from both rectangles.
 */
#include "spare/ui/scrolling/torvic_infiniti_scroll.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"

namespace ui {

DESCRIBE_ENUM(TorvicInfinitiScrollType, Horizontal, Vertical, Free);
DESCRIBE(TorvicInfinitiScroll, FIELD(content), FIELD(scrollType), FIELD(friction), FIELD(maxFrictionSpeed),
         FIELD(addmoreSpace), METHOD(StopScroll));

float TorvicInfinitiScroll::GetMaximumValue(TorvicScrollDirection direction) const {
    switch (direction) {
        case TorvicScrollDirection::Up: return Lowest().y;
        case TorvicScrollDirection::Down: return Highest().y;
        case TorvicScrollDirection::Left: return Lowest().x;
        case TorvicScrollDirection::Right: return Highest().x;
    }
    return 0;
}

void TorvicInfinitiScroll::SetScrollPosition(Vector2 position) {
    // A weight of 0 keeps the current coordinate of a locked axis. Nothing is clamped here; the
    // next `EachFrame` does that.
    content->SetLocalPosition(Vector3(glm::mix(ContentlocalPosition(), position, Freedom()), 0));
}

void TorvicInfinitiScroll::SetScrollPercent(Vector2 percent) {
    SetScrollPosition(glm::mix(Lowest(), Highest(), glm::clamp(percent, 0.0f, 1.0f)));
}

Vector2 TorvicInfinitiScroll::GetPercent(Vector2 position) const {
    return Freedom() * Vector2(Math::InverseLerp(Lowest().x, Highest().x, position.x),
                               Math::InverseLerp(Lowest().y, Highest().y, position.y));
}

void TorvicInfinitiScroll::SetContentSize(Vector2 size) {
    if (size.x != 0) content->SetWidth(size.x);
    // `EachFrame` passes the present height back in, and without the comparison `addmoreSpace`
    // would be added again every frame.
    if (size.y != 0 && size.y != content->Height()) content->SetHeight(size.y + addmoreSpace);
}

void TorvicInfinitiScroll::OnDrag(const PointerEvent& event) {
    const Vector2 drag = DragInUnits(this, event);
    _frameDrag += drag;
    SetScrollPosition(ContentlocalPosition() + drag);
}

void TorvicInfinitiScroll::OnEndDrag(const PointerEvent&) {
    // A finger often lifts in the frame after its last movement.
    const Vector2 last = _frameDrag != Vector2() ? _frameDrag : _lastFrameDrag;
    // Both axes count for the speed, but only the free ones for the direction.
    _currentDragSpeed = Length(last);
    _dragDirection = Normalized(last * Freedom());
    isDragging = false;
    _countTimeslipperiness = 0;
}

void TorvicInfinitiScroll::EachFrame() {
    _lastFrameDrag = std::exchange(_frameDrag, Vector2());
    Vector2 position = ContentlocalPosition();
    if (!isDragging && _countTimeslipperiness < 1) {
        _countTimeslipperiness = std::min(_countTimeslipperiness + Time::Delta() * friction, 1.0f);
        // The speed is in units per frame and falls off cubically: halfway through the glide, 20
        // becomes 20 * 0.125 = 2.5.
        position +=
            _dragDirection * std::min(_currentDragSpeed, maxFrictionSpeed) * std::pow(1 - _countTimeslipperiness, 3.0f);
    }
    // Content smaller than the viewport would put `Lowest` above `Highest`, so it grows before the
    // clamp.
    SetContentSize(glm::max(content->Size(), GetRectTransform()->Size()));
    content->SetLocalPosition(Vector3(ClampEachAxis(position, Lowest(), Highest()), 0));
}

Vector2 TorvicInfinitiScroll::Freedom() const {
    using enum TorvicInfinitiScrollType;
    return {scrollType == Vertical ? 0 : 1, scrollType == Horizontal ? 0 : 1};
}

Vector2 TorvicInfinitiScroll::Lowest() const {
    // For a viewport from -50 to 50 and content from -150 to 150 this gives -100, and `Highest`
    // gives 100.
    return GetRectTransform()->LocalRect().Max() - content->LocalRect().Max();
}

Vector2 TorvicInfinitiScroll::Highest() const {
    return GetRectTransform()->LocalRect().Min() - content->LocalRect().Min();
}

}  // namespace ui
