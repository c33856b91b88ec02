#include "engine/gui/layout/layout_group.h"

#include <algorithm>

#include "engine/core/describe.h"

namespace engine {

DESCRIBE(LayoutGroup, FIELD(_padding), FIELD(_align));
DESCRIBE(LineLayout, FIELD(_spacing), FIELD(_stretch), FIELD(_reversed));
DESCRIBE(RowLayout);
DESCRIBE(ColumnLayout);
DESCRIBE(GridLayout, FIELD(_cellSize), FIELD(_spacing), FIELD(_columns), FIELD(_rows), FIELD(_centresRest));

namespace {

Scratch<float> ShareRoom(const std::vector<SizeWish>& wishes, float room) {
    Scratch<float> sizes;
    float spare = room;
    float totalFlex = 0;
    float totalGive = 0;
    for (const SizeWish& wish : wishes) {
        sizes.push_back(wish.Flex > 0 ? wish.Min : wish.Preferred);
        spare -= sizes.back();
        totalFlex += std::max(wish.Flex, 0.0f);
        totalGive += sizes.back() - wish.Min;
    }

    for (std::size_t index = 0; index < sizes.size(); ++index) {
        const SizeWish& wish = wishes[index];
        if (spare > 0 && wish.Flex > 0) sizes[index] += spare * wish.Flex / totalFlex;
        if (spare < 0 && totalGive > 0) sizes[index] = Math::Lerp(sizes[index], wish.Min, -spare / totalGive);
    }
    return sizes;
}

}  // namespace

Scratch<Weak<RectTransform>> LayoutGroup::PlacedChildren() const {
    Scratch<Weak<RectTransform>> placed;
    for (int index = 0; index < GetObject()->ChildCount(); ++index) {
        const auto child = GetObject()->Child(index);
        const auto rect = RectTransform::Of(child);
        if (rect && child->IsActiveSelf() && Layout::IsPlacedByGroup(*rect)) placed.push_back(rect);
    }
    return placed;
}

float LayoutGroup::Room(Axis axis) const {
    return GetRectTransform()->Size()[axis] - _padding.Total()[axis];
}

float LayoutGroup::StartOf(float size, Axis axis) const {
    const Vector2 point = AlignmentPoint(_align);
    const float spare = Room(axis) - size;
    return axis == AxisX ? _padding.Left + spare * point.x : _padding.Top + spare * (1.0f - point.y);
}

void LayoutGroup::WhenEnabled() {
    Parts().Group = this;
    MarkLayoutDirty();
}

void LayoutGroup::WhenDisabled() {
    Parts().Group = nullptr;
    MarkLayoutDirty();
}

float LineLayout::Gaps(Children children) const {
    return children.empty() ? 0.0f : _spacing * static_cast<float>(children.size() - 1);
}

float LineLayout::MeasureChildren(Children children, Axis axis) const {
    float total = 0;
    for (const auto& child : children) {
        const float size = Layout::Measure(*child, axis).Preferred;
        total = axis == _direction ? total + size : std::max(total, size);
    }
    return axis == _direction ? total + Gaps(children) : total;
}

void LineLayout::Arrange(Children children, Axis axis) const {
    axis == _direction ? ArrangeAlong(children) : ArrangeAcross(children, axis);
}

void LineLayout::ArrangeAlong(Children children) const {
    Scratch<SizeWish> wishes;
    for (const auto& child : children) wishes.push_back(Layout::Measure(*child, _direction));
    const auto sizes = ShareRoom(wishes, Room(_direction) - Gaps(children));

    float total = Gaps(children);
    for (const float size : sizes) total += size;

    float start = StartOf(total, _direction);
    for (std::size_t step = 0; step < children.size(); ++step) {
        const std::size_t index = _reversed ? children.size() - 1 - step : step;
        children[index]->PlaceInGroup(_direction, start, sizes[index]);
        start += sizes[index] + _spacing;
    }
}

void LineLayout::ArrangeAcross(Children children, Axis axis) const {
    const float room = Room(axis);
    for (const auto& child : children) {
        const SizeWish wish = Layout::Measure(*child, axis);
        const float size = std::max(wish.Min, _stretch && !wish.IsFixed ? room : std::min(wish.Preferred, room));
        child->PlaceInGroup(axis, StartOf(size, axis), size);
    }
}

Vector2 GridLayout::CellSize() const {
    if (_cellSize.x > 0 || _columns <= 0) return _cellSize;
    return {(Room(AxisX) + _spacing.x) / static_cast<float>(_columns) - _spacing.x, _cellSize.y};
}

int GridLayout::CountLines(int children, Axis axis) const {
    const Axis limited = _rows > 0 && _columns <= 0 ? AxisY : AxisX;
    int limit = limited == AxisY ? _rows : _columns;
    if (limit <= 0) {
        constexpr float tolerance = 0.01f;
        limit = std::max(1, Math::FloorToInt((Room(AxisX) + _spacing.x + tolerance) / (_cellSize.x + _spacing.x)));
    }
    return axis == limited ? limit : children / limit + (children % limit > 0 ? 1 : 0);
}

float GridLayout::MeasureChildren(Children children, Axis axis) const {
    if (children.empty()) return 0;

    const auto lines = static_cast<float>(CountLines(static_cast<int>(children.size()), axis));
    return lines * (CellSize()[axis] + _spacing[axis]) - _spacing[axis];
}

void GridLayout::Arrange(Children children, Axis axis) const {
    const int count = static_cast<int>(children.size());
    const Axis filledFirst = _rows > 0 && _columns <= 0 ? AxisY : AxisX;
    const int perLine = CountLines(count, filledFirst);
    const float cell = CellSize()[axis];
    const float start = StartOf(MeasureChildren(children, axis), axis);
    const int rest = _centresRest && axis == filledFirst ? count % perLine : 0;
    for (int index = 0; index < count; ++index) {
        auto line = static_cast<float>(axis == filledFirst ? index % perLine : index / perLine);
        if (index >= count - rest) line += static_cast<float>(perLine - rest) / 2;
        children[index]->PlaceInGroup(axis, start + line * (cell + _spacing[axis]), cell);
    }
}

}  // namespace engine
