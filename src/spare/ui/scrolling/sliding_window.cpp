/*
 * Shows a long list through a few views. _currentItemIndex is the item in the first view, and the
 * others follow in order. Rebuild sizes the window, takes views from the pool, binds them, and a
 * frame later measures their spacing. From then on EachFrame watches the scroll position: near an
 * end, the index moves by one line, the content jumps back by the same distance, and the views are
 * bound anew, so the list seems to scroll on.
 */
#include "spare/ui/scrolling/sliding_window.h"

#include <algorithm>
#include <utility>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/instantiate.h"
#include "engine/tasks/wait.h"

namespace ui {

DESCRIBE(SlidingWindow, FIELD(_torvicInfinitiScroll), FIELD(itemSource), FIELD(layoutGroup).Optional(),
         FIELD(scrollbar).Optional(), FIELD(ForceDisplayAll), METHOD(JumpToIndex));

namespace {

constexpr int SpareLines = 3;
constexpr int RestingFrameInterval = 3;
/// Views that are closer than this on an axis are in one line.
constexpr float SameLineDistance = 0.01f;

}  // namespace

void SlidingWindow::HideAllItem() {
    for (const auto& view : std::exchange(_itemsUses, {})) {
        view->GetObject()->SetActive(false);
        _itemsPool.push_back(view);
    }
}

void SlidingWindow::JumpToIndex(int index) {
    if (_torvicInfinitiScroll->ScrollType() != TorvicInfinitiScrollType::Vertical || ItemCount() == 0) return;

    index = std::clamp(index, 0, ItemCount() - 1);
    // Three cases: the first line goes to the very start, an index with enough items after it is
    // placed amid the views, and a later one goes to the very end.
    if (index < _numberColumn) {
        _currentItemIndex = 0;
        JumpToPercent(0, 0);
    } else if (index <= ItemCount() - NumberItemCanShow()) {
        // With 16 views, index 50 makes 42 the first item.
        _currentItemIndex = index - _minimumItemToScroll / 2;
        // One whole line in from the upper end, clear of the half line in which SlideIfNearEnd
        // acts.
        JumpToPosition(0, _torvicInfinitiScroll->GetMaximumValue(TorvicScrollDirection::Up) + _distanceBetweenItems.y);
    } else {
        _currentItemIndex = ItemCount() - _minimumItemToScroll;
        JumpToPercent(0, 1);
    }
    // Keeps an item behind each view: with 100 items and 16 views the index is at most 84. With as
    // many views as items it is 0.
    _currentItemIndex = std::max(0, std::min(_currentItemIndex, ItemCount() - static_cast<int>(_itemsUses.size())));
    ReInitData();
}

void SlidingWindow::Rebuild() {
    _measuring.Stop();
    HideAllItem();
    _currentItemIndex = 0;
    // Must be zero again: MeasureViews fills in only zero distances, and SlideIfNearEnd does
    // nothing until it has.
    _distanceBetweenItems = {};
    OnStartInitData.Raise();
    if (ItemCount() == 0) return OnInitDataDone.Raise();

    CalculateItemSize();
    const int views = ForceDisplayAll ? ItemCount() : std::min(ItemCount(), _minimumItemToScroll);
    for (int made = 0; made < views; ++made) AddView();
    ReInitData();
    if (IsActiveAndEnabled()) _measuring = StartRoutine(CalculateValue());
}

void SlidingWindow::EachFrame() {
    if (scrollbar) {
        // The divisor is at least 1, for lists that fit the window. With 100 items of which 10 can
        // show, index 45 gives 0.5.
        scrollbar->SetValue(static_cast<float>(_currentItemIndex) /
                            static_cast<float>(std::max(ItemCount() - NumberItemCanShow(), 1)));
    }
    // Sliding is checked in two of every three frames. A different number of views means that each
    // item has its own, or that none were made yet, so there is nothing to slide.
    if (Time::FrameCount() % RestingFrameInterval == 0 || std::ssize(_itemsUses) != _minimumItemToScroll) return;

    const auto type = _torvicInfinitiScroll->ScrollType();
    if (type != TorvicInfinitiScrollType::Free)
        SlideIfNearEnd(type == TorvicInfinitiScrollType::Vertical ? AxisY : AxisX);
}

void SlidingWindow::CalculateItemSize() {
    // Sizes are right only once pending layout work is done.
    Layout::FlushFor(GetRectTransform());
    Vector2 step = itemSource->Size();
    if (const auto grid = layoutGroup.As<GridLayout>()) step = grid->CellSize() + grid->Spacing();
    if (const auto row = layoutGroup.As<RowLayout>()) step.x += row->Spacing();
    if (const auto column = layoutGroup.As<ColumnLayout>()) step.y += column->Spacing();

    const Vector2 view = GetRectTransform()->Size();
    const auto countOn = [&](Axis axis) {
        // Rounded to the nearest: a view of 1000 with steps of 300 counts 3. A step of zero or a
        // tiny view still counts 1.
        return step[axis] > 0 ? std::max(Math::RoundToInt(view[axis] / step[axis]), 1) : 1;
    };
    _numberColumn = countOn(AxisX);
    _numberRow = countOn(AxisY);

    using enum TorvicInfinitiScrollType;
    const auto type = _torvicInfinitiScroll->ScrollType();
    // Spare lines are added only along the axes that scroll. For 5 rows and 2 columns, a vertical
    // window needs (5 + 3) * 2 = 16 views, and a free one (5 + 3) * (2 + 3) = 40.
    _minimumItemToScroll =
        (_numberRow + (type == Horizontal ? 0 : SpareLines)) * (_numberColumn + (type == Vertical ? 0 : SpareLines));
}

void SlidingWindow::AddView() {
    if (_itemsPool.empty()) _itemsPool.push_back(Instantiate(itemSource, itemSource->Parent()));
    const auto view = _itemsUses.emplace_back(_itemsPool.front());
    _itemsPool.erase(_itemsPool.begin());
    // The order among siblings must match the order in _itemsUses, since binding goes by place in
    // that list.
    view->GetObject()->SetAsLastSibling();
    view->GetObject()->SetActive(true);
}

Routine SlidingWindow::CalculateValue() {
    // The new views get a frame to be laid out before their positions are read.
    co_await NextFrame();
    if (_itemsUses.empty()) co_return;

    Layout::FlushFor(GetRectTransform());
    MeasureViews();
    JumpToPercent(StartsAtLeft() ? 1 : 0, 0);
    OnInitDataDone.Raise();
}

// Takes the first offset on each axis that isn't within one line as the distance between lines,
// then sizes the content to the views alone, not to the whole list. Eight views of height 100 at
// steps of 120 span 840, and one more step makes 960.
void SlidingWindow::MeasureViews() {
    const auto first = _itemsUses.front();
    Vector2 span;
    for (const auto& view : _itemsUses) {
        const Vector2 offset = glm::abs(Vector2(view->LocalPosition() - first->LocalPosition()));
        span = glm::max(span, offset);
        for (const Axis axis : {AxisX, AxisY}) {
            if (_distanceBetweenItems[axis] == 0 && offset[axis] >= SameLineDistance)
                _distanceBetweenItems[axis] = offset[axis];
        }
    }
    Vector2 size = span + glm::max(_distanceBetweenItems, first->Size());
    if (_torvicInfinitiScroll->ScrollType() == TorvicInfinitiScrollType::Vertical) size.x = 0;
    if (_torvicInfinitiScroll->ScrollType() == TorvicInfinitiScrollType::Horizontal) size.y = 0;
    _torvicInfinitiScroll->SetContentSize(size);
}

bool SlidingWindow::StartsAtLeft() const {
    return _torvicInfinitiScroll->ScrollType() == TorvicInfinitiScrollType::Horizontal && layoutGroup.Is<GridLayout>();
}

void SlidingWindow::SlideIfNearEnd(Axis axis) {
    const float distance = _distanceBetweenItems[axis];
    if (distance == 0) return;

    using enum TorvicScrollDirection;
    const bool isVertical = axis == AxisY;
    // One line down passes a whole row of items, so the index moves by the number of columns. In a
    // horizontal grid the sign turns, and the left end leads to later items.
    const int line = (isVertical ? _numberColumn : _numberRow) * (StartsAtLeft() ? -1 : 1);
    const int lastStart = ItemCount() - _minimumItemToScroll;
    const auto position = [&] { return _torvicInfinitiScroll->ContentlocalPosition()[axis]; };
    const auto slide = [&](int items, float shift) {
        const int first = std::clamp(_currentItemIndex + items, 0, std::max(lastStart, 0));
        // At either end of the list the index can't move, so the content stays put and can be
        // scrolled to its real edge.
        if (std::exchange(_currentItemIndex, first) == first) return;
        _torvicInfinitiScroll->SetScrollPosition(Vector2(position() + shift));
        ReInitData();
    };

    // Both limits lie half a line inside the range, so the slide comes before the content runs
    // out.
    const float start = _torvicInfinitiScroll->GetMaximumValue(isVertical ? Up : Left) + distance / 2;
    const float end = _torvicInfinitiScroll->GetMaximumValue(isVertical ? Down : Right) - distance / 2;
    if (position() < start) slide(-line, distance);
    // The position is read again, as the slide above may have changed it.
    if (position() > end) slide(line, -distance);
}

void SlidingWindow::ReInitData() {
    for (int place = 0; place < std::ssize(_itemsUses); ++place)
        BindView(_itemsUses[place], place, _currentItemIndex + place);
}

}  // namespace ui
