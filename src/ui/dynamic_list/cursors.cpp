/*
 * Works out where a dynamic list's items go and which of them need a view. A cursor carries
 * running state: `Reset` shrinks the content to its padding, then one call per item, in list
 * order, returns its pivot's position and lengthens the content as lines are added. A change in
 * the middle of a list therefore means starting again from `Reset`. The visibility checkers keep
 * no state and read the positions already given.
 */
#include "ui/dynamic_list/cursors.h"

#include <algorithm>
#include <cmath>

#include "engine/core/describe.h"

namespace ui {

DESCRIBE(DynamicScrollViewCursor);
DESCRIBE(SingleItemTopMiddleCursor);
DESCRIBE(LineCursor);
DESCRIBE(MultipleItemTopLeftCursor);
DESCRIBE(MultipleItemTopLeftMiddleCursor);
DESCRIBE(HorizontalCursor);
DESCRIBE(ScrollElementVisibilityChecker);
DESCRIBE(VerticalScrollElementVisibilityChecker);
DESCRIBE(HorizontalScrollElementVisibilityChecker);

namespace {

/// Rounding must neither break a line nor hide an item.
constexpr float LayoutSlack = 1;

void SetContentLength(const DynamicListFrame& frame, Axis axis, float length) {
    Vector2 size = frame.Content->SizeDelta();
    size[axis] = length;
    frame.Content->SetSizeDelta(size);
}

void GrowContent(const DynamicListFrame& frame, Axis axis, float by) {
    SetContentLength(frame, axis, frame.Content->SizeDelta()[axis] + by);
}

Vector2 LeadingPadding(const DynamicListFrame& frame) {
    return {frame.Padding.Left, frame.Padding.Top};
}

}  // namespace

void SingleItemTopMiddleCursor::Reset(const DynamicListFrame& frame) {
    // Makes the next item measure the row anew, so a changed width takes effect from here.
    _maxItemPerRow = 0;
    SetContentLength(frame, AxisY, frame.Padding.Total().y);
}

Vector2 SingleItemTopMiddleCursor::MoveCursorToNextPosition(const DynamicListFrame& frame,
                                                            const DynamicScrollViewPlaceHolder& item) {
    const Vector2 flex = item.FlexiblePosition();
    if (_maxItemPerRow == 0) {
        const float step = item.Bound.x + frame.Spacing.x;
        // A row's last item needs no spacing after it, so one is added: a viewport of 700, items
        // of 200 and a spacing of 20 give 720 / 220, hence 3. An item that is too wide still gets
        // a row.
        _maxItemPerRow = std::max(1, Math::FloorToInt((frame.Viewport.x + frame.Spacing.x) / step));
        const float rowWidth = static_cast<float>(_maxItemPerRow) * step - frame.Spacing.x;
        _middlePadding = (frame.Viewport.x + frame.Padding.Total().x - rowWidth) / 2;
        _position = {_middlePadding + flex.x, -frame.Padding.Top - flex.y};
        _itemPerRowCount = 1;
        GrowContent(frame, AxisY, item.Bound.y);
    } else if (_itemPerRowCount >= _maxItemPerRow) {
        // From pivot to pivot: the last item's part below its pivot, the spacing, then this item's
        // part above its own.
        _position = {_middlePadding + flex.x, _position.y - flex.y - _lastInverse.y - frame.Spacing.y};
        _itemPerRowCount = 1;
        GrowContent(frame, AxisY, item.Bound.y + frame.Spacing.y);
    } else {
        _position.x += flex.x + _lastInverse.x + frame.Spacing.x;
        ++_itemPerRowCount;
    }
    _lastInverse = item.FlexibleInversePosition();
    return _position;
}

void LineCursor::Reset(const DynamicListFrame& frame) {
    _previous.reset();
    SetContentLength(frame, _across, frame.Padding.Total()[_across]);
}

Vector2 LineCursor::MoveCursorToNextPosition(const DynamicListFrame& frame, const DynamicScrollViewPlaceHolder& item) {
    if (ShouldStartNewLine(frame, item)) {
        StartLine(frame, item);
    } else {
        // `_previous` is set here, since `ShouldStartNewLine` answers true without it.
        _offset[_along] += _previous->Inverse + frame.Spacing[_along];
    }
    if (!item.ignoreLayout) _offset[_along] += item.FlexiblePosition()[_along];

    const Vector2 inverse = item.FlexibleInversePosition();
    ++_lineCount;
    _lineUsed += item.Bound[_along] + frame.Spacing[_along];
    _lineReach = std::max(_lineReach, inverse[_across] + item.RoomAfter);
    GrowContent(frame, _across, item.RoomAfter);
    _previous = {item.flexible, item.numPerRow, inverse[_along]};
    return {_offset.x, -_offset.y};
}

bool LineCursor::ShouldStartNewLine(const DynamicListFrame& frame, const DynamicScrollViewPlaceHolder& item) const {
    if (!_previous || item.flexible != _previous->flexible) return true;
    if (!item.flexible && (item.numPerRow != _previous->numPerRow || _lineCount >= item.numPerRow)) return true;
    // `_lineUsed` includes a spacing after each placed item. Without padding, a third item of 200
    // with spacings of 20 just fits into 640: 440 + 200 - 640 is 0.
    return _lineUsed + item.Bound[_along] + frame.Padding.Total()[_along] - LineLength(frame) > LayoutSlack;
}

void LineCursor::StartLine(const DynamicListFrame& frame, const DynamicScrollViewPlaceHolder& item) {
    const bool isFirstLine = !_previous;
    const float gap = isFirstLine ? 0 : frame.Spacing[_across];
    // Rows 100 high with middle pivots, a top padding of 10 and a spacing of 20 put the first
    // pivot at 10 + 50 = 60 and the second at 60 + 50 + 20 + 50 = 180.
    const float edge = isFirstLine ? LeadingPadding(frame)[_across] : _offset[_across] + _lineReach + gap;
    _offset[_across] = edge + item.FlexiblePosition()[_across];
    _offset[_along] = item.ignoreLayout ? 0 : LeadingPadding(frame)[_along] + Indent(frame, item, isFirstLine);
    GrowContent(frame, _across, item.Bound[_across] + gap);
    _lineCount = 0;
    _lineUsed = 0;
    _lineReach = 0;
}

float MultipleItemTopLeftMiddleCursor::Indent(const DynamicListFrame& frame, const DynamicScrollViewPlaceHolder& item,
                                              bool isFirstLine) const {
    // A content 1086 wide indents by 100. Later lines of items that are not flexible shift by
    // another half item.
    return (frame.Content->Width() - ScreenWidth) / 2 + (isFirstLine || item.flexible ? 0 : item.Bound.x / 2);
}

bool VerticalScrollElementVisibilityChecker::CheckVisible(const DynamicScrollViewPlaceHolder& item,
                                                          Vector2 contentPosition, Vector2 viewport) const {
    // Scrolling down raises the content's y, so this is the pivot's distance below the viewport's
    // top. An item 100 high in a viewport of 500 counts as visible between -101 and 601.
    const float depth = std::abs(item.Position.y) - contentPosition.y;
    return depth + item.Bound.y > -LayoutSlack && depth - item.Bound.y < viewport.y + LayoutSlack;
}

bool HorizontalScrollElementVisibilityChecker::CheckVisible(const DynamicScrollViewPlaceHolder& item,
                                                            Vector2 contentPosition, Vector2 viewport) const {
    // The content's x falls as the list scrolls right, hence the plus.
    const float depth = std::abs(item.Position.x) + contentPosition.x;
    return depth + item.Bound.x > 0 && depth - item.Bound.x < viewport.x;
}

}  // namespace ui
