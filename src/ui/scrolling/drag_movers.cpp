#include "ui/scrolling/drag_movers.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/gui/canvas.h"

namespace ui {

DESCRIBE_ENUM(TorvicScrollType, Free, Horizontal, Vertical);
DESCRIBE(TorvicScroll, FIELD(viewPortRect).Optional(), FIELD(contentPanel), FIELD(ScrollType), FIELD(dragSpeedDown),
         FIELD(returnSpeed), FIELD(OnScrollMove), METHOD(StopMove));
DESCRIBE_ENUM(TorvicInfinitiScrollType, Horizontal, Vertical, Free);
DESCRIBE(TorvicInfinitiScroll, FIELD(content), FIELD(scrollType), FIELD(friction), FIELD(maxFrictionSpeed),
         FIELD(addmoreSpace), METHOD(StopScroll));

namespace {

constexpr float SmallestSquaredMove = 0.00001f;

Vector2 DragInUnits(Weak<SceneMember> member, const PointerEvent& event) {
    return event.Delta / Canvas::RootOf(member)->ScaleFactor();
}

/// The lower bound wins where the two cross.
Vector2 ClampEachAxis(Vector2 point, Vector2 low, Vector2 high) {
    for (const Axis axis : {AxisX, AxisY})
        point[axis] = point[axis] < low[axis] ? low[axis] : std::min(point[axis], high[axis]);
    return point;
}

}  // namespace

void TorvicScroll::OnBeginDrag(const PointerEvent&) {
    isDrag = true;
    holdDragDelta = {};
    StopMove();
}

void TorvicScroll::OnDrag(const PointerEvent& event) {
    // A mouse reports several times in a frame.
    holdDragDelta += DragInUnits(this, event);
    dragDelta = holdDragDelta;
}

void TorvicScroll::EachFrame() {
    Vector2 movement = std::exchange(holdDragDelta, Vector2());
    if (!isDrag) {
        const Vector2 pull = PullBack() * Freedom();
        const bool glides = ScrollType == TorvicScrollType::Free || Approximately(pull, Vector2());
        movement = glides ? pull + dragDelta : pull;
    }
    movement *= Freedom();
    dragDelta *= dragSpeedDown;
    if (SqrLength(movement) <= SmallestSquaredMove) return;

    contentPanel->SetAnchoredPosition(contentPanel->AnchoredPosition() + movement);
    OnScrollMove.Raise(contentPanel->AnchoredPosition(), movement);
}

Vector2 TorvicScroll::Freedom() const {
    return {ScrollType == TorvicScrollType::Vertical ? 0 : 1, ScrollType == TorvicScrollType::Horizontal ? 0 : 1};
}

Vector2 TorvicScroll::PullBack() const {
    const Vector2 view = ViewPortRect()->Size();
    const Vector2 size = contentPanel->Size();
    const Vector2 largest = size * contentPanel->Pivot() - view * contentPanel->AnchorMax();
    const Vector2 smallest = largest + view - size;
    // Content that is too short rests at the top.
    const Vector2 spare(0, std::max(0.0f, view.y - size.y));

    const Vector2 position = contentPanel->AnchoredPosition();
    return (ClampEachAxis(position, smallest, largest + spare) - position) / returnSpeed;
}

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
        position +=
            _dragDirection * std::min(_currentDragSpeed, maxFrictionSpeed) * std::pow(1 - _countTimeslipperiness, 3.0f);
    }
    SetContentSize(glm::max(content->Size(), GetRectTransform()->Size()));
    content->SetLocalPosition(Vector3(ClampEachAxis(position, Lowest(), Highest()), 0));
}

Vector2 TorvicInfinitiScroll::Freedom() const {
    using enum TorvicInfinitiScrollType;
    return {scrollType == Vertical ? 0 : 1, scrollType == Horizontal ? 0 : 1};
}

Vector2 TorvicInfinitiScroll::Lowest() const {
    return GetRectTransform()->LocalRect().Max() - content->LocalRect().Max();
}

Vector2 TorvicInfinitiScroll::Highest() const {
    return GetRectTransform()->LocalRect().Min() - content->LocalRect().Min();
}

}  // namespace ui
