#include "engine/gui/controls/recycling_list.h"

#include <algorithm>
#include <utility>

#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"

namespace engine {

DESCRIBE(RecyclingList, FIELD(_scrollView), FIELD(_cell), FIELD(_columns), FIELD(_spacing), FIELD(_padding));

void RecyclingList::SetItems(int count, Binder bind) {
    _count = std::max(count, 0);
    _bind = std::move(bind);
    for (Slot& slot : _slots) slot.Index = -1;

    Layout::FlushFor(GetRectTransform());
    const Metrics metrics = Measure();
    SizeContent(metrics);
    ScrollTo(Scrolled(), metrics);
}

Weak<SceneObject> RecyclingList::CellOf(int index) const {
    const auto slot = std::ranges::find(_slots, index, &Slot::Index);
    return index >= 0 && slot != _slots.end() && slot->Cell ? slot->Cell->GetObject() : nullptr;
}

void RecyclingList::JumpTo(int index, float place) {
    Layout::FlushFor(GetRectTransform());
    const Metrics metrics = Measure();
    const int line = index / metrics.PerLine;
    const float padding = metrics.Start.y;
    const float start = padding + static_cast<float>(line) * metrics.Step.y;
    _scrollView->StopMovement();
    ScrollTo(start - Math::Lerp(padding, metrics.ViewLength - metrics.Cell.y - padding, place), metrics);
}

void RecyclingList::WhenCreated() {
    if (_cell->GetObject()->IsWithin(this)) _cell->GetObject()->SetActive(false);
    _scrollView->OnValueChanged += Bind(this, &RecyclingList::Update);
}

RecyclingList::Metrics RecyclingList::Measure() const {
    const Vector2 view = Turned(_scrollView->Viewport()->Size());
    const Vector2 spacing = Turned(_spacing);
    const Vector2 padding = Turned(_padding.Total());
    const float room = view.x - padding.x + spacing.x;

    Metrics metrics{.Cell = Turned(_cell->OwnSize()), .PerLine = std::max(_columns, 1), .ViewLength = view.y};
    if (metrics.Cell.y <= 0) throw InvalidOperationError(fmt::format("The cell of {} has no size", Name()));
    if (metrics.Cell.x <= 0) {
        metrics.Cell.x = room / static_cast<float>(metrics.PerLine) - spacing.x;
    } else if (_columns <= 0) {
        metrics.PerLine = std::max(1, Math::FloorToInt(room / (metrics.Cell.x + spacing.x)));
    }

    metrics.Step = metrics.Cell + spacing;
    metrics.Start = Turned({_padding.Left, _padding.Top});
    metrics.Start.x += (room - metrics.Step.x * static_cast<float>(metrics.PerLine)) / 2;
    const int lines = (_count + metrics.PerLine - 1) / metrics.PerLine;
    metrics.Length = padding.y + std::max(static_cast<float>(lines) * metrics.Step.y - spacing.y, 0.0f);
    return metrics;
}

void RecyclingList::SizeContent(const Metrics& metrics) const {
    const auto content = _scrollView->Content();
    content->SetPivot({0, 1});
    content->SetAnchors(IsVertical() ? Vector2(0, 1) : Vector2(0, 0), IsVertical() ? Vector2(1, 1) : Vector2(0, 1));
    content->SetSizeDelta(Turned({0, metrics.Length}));
}

float RecyclingList::Scrolled() const {
    const Vector2 position = _scrollView->Content()->AnchoredPosition();
    return IsVertical() ? position.y : -position.x;
}

void RecyclingList::ScrollTo(float distance, const Metrics& metrics) {
    distance = Math::Clamp(distance, 0, std::max(metrics.Length - metrics.ViewLength, 0.0f));
    _scrollView->Content()->SetAnchoredPosition(IsVertical() ? Vector2(0, distance) : Vector2(-distance, 0));
    Update();
}

void RecyclingList::Update() {
    const Metrics metrics = Measure();
    SizeContent(metrics);

    const float top = Scrolled() - metrics.Start.y;
    const int first = std::max(Math::FloorToInt(top / metrics.Step.y), 0) * metrics.PerLine;
    const int end = Math::CeilToInt((top + metrics.ViewLength) / metrics.Step.y) * metrics.PerLine;

    std::erase_if(_slots, [](const Slot& slot) { return !slot.Cell; });
    for (Slot& slot : _slots) {
        if (slot.Index < first || slot.Index >= end) slot.Index = -1;
    }
    for (int index = first; index < std::min(end, _count); ++index) {
        const auto shown = CellOf(index);
        const auto cell = shown ? RectTransform::Of(shown) : TakeCell(index);
        PlaceCell(*cell, index, metrics);
        cell->GetObject()->SetActive(true);
        if (!shown) Guarded("List cell", [&] { _bind(cell->GetObject(), index); });
    }
    for (const Slot& slot : std::vector(_slots)) {
        if (slot.Index < 0 && slot.Cell) slot.Cell->GetObject()->SetActive(false);
    }
}

Weak<RectTransform> RecyclingList::TakeCell(int index) {
    if (const auto spare = std::ranges::find(_slots, -1, &Slot::Index); spare != _slots.end()) {
        spare->Index = index;
        return spare->Cell;
    }
    const auto cell = Instantiate(_cell, _scrollView->Content());
    _slots.push_back({cell, index});
    return cell;
}

void RecyclingList::PlaceCell(RectTransform& cell, int index, const Metrics& metrics) const {
    const Vector2 start =
        Turned(metrics.Start + metrics.Step * Vector2(index % metrics.PerLine, index / metrics.PerLine));
    const Vector2 size = Turned(metrics.Cell);
    const bool isResized = cell.Size() != size;
    for (const Axis axis : {AxisX, AxisY}) cell.PlaceInGroup(axis, start[axis], size[axis]);
    if (isResized) Layout::MarkDirty(&cell);
}

}  // namespace engine
