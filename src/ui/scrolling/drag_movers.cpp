#include "ui/scrolling/drag_movers.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/gui/canvas.h"

namespace ui {

DESCRIBE_ENUM(TorvicScrollType, Free, Horizontal, Vertical);
DESCRIBE(TorvicScroll, FIELD(_viewPortRect).Optional(), FIELD(_contentPanel), FIELD(ScrollType), FIELD(_dragSpeedDown),
         FIELD(_returnSpeed), FIELD(OnScrollMove), METHOD(StopMove));
DESCRIBE_ENUM(TorvicInfinitiScrollType, Horizontal, Vertical, Free);
DESCRIBE(TorvicInfinitiScroll, FIELD(_content), FIELD(_scrollType), FIELD(_friction), FIELD(_maxFrictionSpeed),
         FIELD(_addmoreSpace), METHOD(StopScroll));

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
    _isDrag = true;
    _holdDragDelta = {};
    StopMove();
}

void TorvicScroll::OnDrag(const PointerEvent& event) {
    // A mouse reports several times in a frame.
    _holdDragDelta += DragInUnits(this, event);
    _dragDelta = _holdDragDelta;
}

void TorvicScroll::EachFrame() {
    Vector2 movement = std::exchange(_holdDragDelta, Vector2());
    if (!_isDrag) {
        const Vector2 pull = PullBack() * Freedom();
        const bool glides = ScrollType == TorvicScrollType::Free || Approximately(pull, Vector2());
        movement = glides ? pull + _dragDelta : pull;
    }
    movement *= Freedom();
    _dragDelta *= _dragSpeedDown;
    if (SqrLength(movement) <= SmallestSquaredMove) return;

    _contentPanel->SetAnchoredPosition(_contentPanel->AnchoredPosition() + movement);
    OnScrollMove.Raise(_contentPanel->AnchoredPosition(), movement);
}

Vector2 TorvicScroll::Freedom() const {
    return {ScrollType == TorvicScrollType::Vertical ? 0 : 1, ScrollType == TorvicScrollType::Horizontal ? 0 : 1};
}

Vector2 TorvicScroll::PullBack() const {
    const Vector2 view = ViewPortRect()->Size();
    const Vector2 size = _contentPanel->Size();
    const Vector2 largest = size * _contentPanel->Pivot() - view * _contentPanel->AnchorMax();
    const Vector2 smallest = largest + view - size;
    // Content that is too short rests at the top.
    const Vector2 spare(0, std::max(0.0f, view.y - size.y));

    const Vector2 position = _contentPanel->AnchoredPosition();
    return (ClampEachAxis(position, smallest, largest + spare) - position) / _returnSpeed;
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
    _content->SetLocalPosition(Vector3(glm::mix(ContentlocalPosition(), position, Freedom()), 0));
}

void TorvicInfinitiScroll::SetScrollPercent(Vector2 percent) {
    SetScrollPosition(glm::mix(Lowest(), Highest(), glm::clamp(percent, 0.0f, 1.0f)));
}

Vector2 TorvicInfinitiScroll::GetPercent(Vector2 position) const {
    return Freedom() * Vector2(Math::InverseLerp(Lowest().x, Highest().x, position.x),
                               Math::InverseLerp(Lowest().y, Highest().y, position.y));
}

void TorvicInfinitiScroll::SetContentSize(Vector2 size) {
    if (size.x != 0) _content->SetWidth(size.x);
    if (size.y != 0 && size.y != _content->Height()) _content->SetHeight(size.y + _addmoreSpace);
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
    _isDragging = false;
    _countTimeslipperiness = 0;
}

void TorvicInfinitiScroll::EachFrame() {
    _lastFrameDrag = std::exchange(_frameDrag, Vector2());
    Vector2 position = ContentlocalPosition();
    if (!_isDragging && _countTimeslipperiness < 1) {
        _countTimeslipperiness = std::min(_countTimeslipperiness + Time::Delta() * _friction, 1.0f);
        position += _dragDirection * std::min(_currentDragSpeed, _maxFrictionSpeed) *
                    std::pow(1 - _countTimeslipperiness, 3.0f);
    }
    SetContentSize(glm::max(_content->Size(), GetRectTransform()->Size()));
    _content->SetLocalPosition(Vector3(ClampEachAxis(position, Lowest(), Highest()), 0));
}

Vector2 TorvicInfinitiScroll::Freedom() const {
    using enum TorvicInfinitiScrollType;
    return {_scrollType == Vertical ? 0 : 1, _scrollType == Horizontal ? 0 : 1};
}

Vector2 TorvicInfinitiScroll::Lowest() const {
    return GetRectTransform()->LocalRect().Max() - _content->LocalRect().Max();
}

Vector2 TorvicInfinitiScroll::Highest() const {
    return GetRectTransform()->LocalRect().Min() - _content->LocalRect().Min();
}

}  // namespace ui
