#pragma once

#include <span>

#include "engine/core/scratch.h"
#include "engine/gui/gui_component.h"
#include "engine/gui/layout/alignment.h"
#include "engine/gui/layout/layout.h"

namespace engine {

/// Sizes and places its active children in sibling order. It anchors them to its top left corner.
class LayoutGroup : public GuiComponent {
public:
    DESCRIBED(LayoutGroup);

    using Children = std::span<const Weak<RectTransform>>;

    Insets Padding() const { return _padding; }
    void SetPadding(Insets padding) { SetLayoutValue(_padding, padding); }
    /// Where the children go when they leave room.
    Alignment Align() const { return _align; }
    void SetAlign(Alignment align) { SetLayoutValue(_align, align); }

    Scratch<Weak<RectTransform>> PlacedChildren() const;
    /// What the children and the padding need.
    float ContentSize(Axis axis) const { return MeasureChildren(PlacedChildren(), axis) + _padding.Total()[axis]; }

    virtual void Arrange(Children children, Axis axis) const = 0;

protected:
    explicit LayoutGroup(Alignment align) : _align(align) {}

    virtual float MeasureChildren(Children children, Axis axis) const = 0;

    /// The size inside the padding.
    float Room(Axis axis) const;
    /// How far from the left or top edge something of this size begins, by padding and alignment.
    float StartOf(float size, Axis axis) const;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void WhenChildrenChanged() override { MarkLayoutDirty(); }

    Insets _padding;
    Alignment _align;
};

/// Puts children side by side. Each gets its preferred size, and those with a flex share the rest; when room is short,
/// those that have no size of their own give way. Across the line a child without a size of its own is stretched.
class LineLayout : public LayoutGroup {
public:
    DESCRIBED(LineLayout);

    float Spacing() const { return _spacing; }
    void SetSpacing(float spacing) { SetLayoutValue(_spacing, spacing); }
    /// The last child comes first.
    void SetReversed(bool reversed) { SetLayoutValue(_reversed, reversed); }

    void Arrange(Children children, Axis axis) const override;

protected:
    LineLayout(Axis direction, Alignment align) : LayoutGroup(align), _direction(direction) {}

private:
    float MeasureChildren(Children children, Axis axis) const override;
    void ArrangeAlong(Children children) const;
    void ArrangeAcross(Children children, Axis axis) const;
    float Gaps(Children children) const;

    Axis _direction;
    float _spacing = 0;
    bool _stretch = true;
    bool _reversed = false;
};

class RowLayout : public LineLayout {
public:
    DESCRIBED(RowLayout);
    RowLayout() : LineLayout(AxisX, Alignment::Left) {}
};

class ColumnLayout : public LineLayout {
public:
    DESCRIBED(ColumnLayout);
    ColumnLayout() : LineLayout(AxisY, Alignment::Top) {}
};

/// Puts children in cells of one size: row by row, or column by column when the number of rows is fixed.
class GridLayout : public LayoutGroup {
public:
    DESCRIBED(GridLayout);
    GridLayout() : LayoutGroup(Alignment::Top) {}

    /// With a fixed number of columns, a width of 0 shares out the grid's own.
    Vector2 CellSize() const;
    void SetCellSize(Vector2 size) { SetLayoutValue(_cellSize, size); }
    Vector2 Spacing() const { return _spacing; }
    void SetSpacing(Vector2 spacing) { SetLayoutValue(_spacing, spacing); }

    /// 0 when not fixed. With neither fixed there are as many columns as fit.
    int FixedColumns() const { return _columns; }
    void SetFixedColumns(int count) { SetLayoutValue(_columns, count); }
    int FixedRows() const { return _rows; }
    void SetFixedRows(int count) { SetLayoutValue(_rows, count); }

    void Arrange(Children children, Axis axis) const override;

private:
    float MeasureChildren(Children children, Axis axis) const override;
    /// The columns or the rows that this many children take.
    int CountLines(int children, Axis axis) const;

    Vector2 _cellSize{100, 100};
    Vector2 _spacing;
    int _columns = 0;
    int _rows = 0;
    bool _centresRest = false;  ///< Puts a last line that is not full into the middle.
};

}  // namespace engine
