#include "ui/scrolling/drag_movers.h"

#include <algorithm>
#include <utility>

#include "engine/core/describe.h"
#include "engine/gui/canvas.h"

namespace ui {

DESCRIBE_ENUM(TorvicScrollType, Free, Horizontal, Vertical);
DESCRIBE(TorvicScroll, FIELD(viewPortRect).Optional(), FIELD(contentPanel), FIELD(ScrollType), FIELD(dragSpeedDown),
         FIELD(returnSpeed), FIELD(OnScrollMove), METHOD(StopMove));

namespace {

constexpr float SmallestSquaredMove = 0.00001f;

}  // namespace

Vector2 DragInUnits(Weak<SceneMember> member, const PointerEvent& event) {
    return event.Delta / Canvas::RootOf(member)->ScaleFactor();
}

Vector2 ClampEachAxis(Vector2 point, Vector2 low, Vector2 high) {
    for (const Axis axis : {AxisX, AxisY})
        point[axis] = point[axis] < low[axis] ? low[axis] : std::min(point[axis], high[axis]);
    return point;
}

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

}  // namespace ui
