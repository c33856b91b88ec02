#include "ui/scrolling/cell_window.h"

#include <algorithm>
#include <utility>

#include "engine/core/describe.h"
#include "engine/gui/canvas.h"
#include "engine/scene/instantiate.h"

namespace ui {

DESCRIBE(CellWindow, FIELD(_torvicScroll), FIELD(_scrollTrans), FIELD(_layoutGroup).Optional(), FIELD(cellSource),
         FIELD(scrollLimit), FIELD(minCellSize), FIELD(canLoop), FIELD(currentCellIndex), FIELD(isManuallyOffset),
         FIELD(_layoutContentScrollOffsetChanges), METHOD(JumpToIndex));

Weak<RectTransform> CellWindow::InitScroll() {
    if (!_layoutGroup || !_poolParentTrans) return nullptr;

    GetLayoutType();
    for (const auto& cell : std::exchange(cellInstance, {})) PushCellInstance(cell);
    const int cells = std::min(minCellSize, ItemCount());
    if (cells <= 0) return nullptr;

    const int wanted = currentCellIndex;
    currentCellIndex = std::clamp(wanted - cells / 2, 0, ItemCount() - cells);
    Weak<RectTransform> wantedCell;
    for (int index = currentCellIndex; index < currentCellIndex + cells; ++index) {
        const auto cell = cellInstance.emplace_back(PullCellInstance());
        BindCell(cell, index);
        if (index == wanted) wantedCell = cell;
    }
    return wantedCell;
}

void CellWindow::JumpToIndex(int index) {
    if (ItemCount() == 0) return;

    currentCellIndex = index;
    MoveToPoint(InitScroll());
    // The item was in the middle of the window, so too few cells may follow it. Unless others move behind them, the
    // list would take itself for past its end and pull the item back.
    for (int switches = 0; switches < minCellSize && CheckScrollLimit();) ++switches;
}

void CellWindow::MoveToPoint(Weak<RectTransform> globalPoint) {
    const auto content = _layoutGroup->GetRectTransform();
    Layout::FlushFor(content);
    Layout::RebuildNow(content);

    Vector2 offset(content->Parent()->InverseTransformPoint(globalPoint->Position()));
    if (_torvicScroll->ScrollType == TorvicScrollType::Horizontal) offset.y = 0;
    if (_torvicScroll->ScrollType == TorvicScrollType::Vertical) {
        offset = {0, offset.y + globalPoint->LocalRect().Max().y + _layoutGroup->Padding().Top};
    }
    content->SetAnchoredPosition(content->AnchoredPosition() - offset);
}

void CellWindow::WhenCreated() {
    _poolParentTrans = RectTransform::Create("PoolParent", this);
    _poolParentTrans->GetObject()->SetActive(false);
    if (!_layoutGroup) return SetEnabled(false);
    _torvicScroll->OnScrollMove += Bind(this, &CellWindow::CheckScrollLimit);
}

void CellWindow::GetLayoutType() {
    bool isHorizontal = _layoutGroup.Is<RowLayout>();
    if (const auto line = _layoutGroup.As<LineLayout>()) _spacing = line->Spacing();
    if (const auto grid = _layoutGroup.As<GridLayout>()) {
        isHorizontal = grid->FixedRows() > 0;
        _spacing = isHorizontal ? grid->Spacing().x : grid->Spacing().y;
        _rowsOrColumn = isHorizontal ? grid->FixedRows() : grid->FixedColumns();
        if (_rowsOrColumn == 0) {
            Layout::FlushFor(grid->GetRectTransform());
            const float room = grid->GetRectTransform()->Width() - grid->Padding().Total().x + grid->Spacing().x;
            _rowsOrColumn = std::max(1, Math::FloorToInt(room / (grid->CellSize().x + grid->Spacing().x)));
        }
    }
    _torvicScroll->ScrollType = isHorizontal ? TorvicScrollType::Horizontal : TorvicScrollType::Vertical;
}

Axis CellWindow::ScrollAxis() const {
    if (_torvicScroll->ScrollType == TorvicScrollType::Free) throw RangeError("A recycled list scrolls along one axis");
    return _torvicScroll->ScrollType == TorvicScrollType::Horizontal ? AxisX : AxisY;
}

int CellWindow::CampListData(int index) const {
    return (index % ItemCount() + ItemCount()) % ItemCount();
}

Weak<RectTransform> CellWindow::PullCellInstance() {
    Weak<RectTransform> cell;
    if (cellPool.empty()) {
        cell = Instantiate(cellSource, _layoutGroup);
    } else {
        cell = cellPool.front();
        cellPool.pop_front();
        cell->SetParent(_layoutGroup, Keep::LocalPose);
    }
    cell->GetObject()->SetActive(true);
    return cell;
}

void CellWindow::PushCellInstance(Weak<RectTransform> cell) {
    cell->GetObject()->SetActive(false);
    cell->SetParent(_poolParentTrans, Keep::LocalPose);
    cellPool.push_back(cell);
}

bool CellWindow::CheckScrollLimit() {
    const Axis axis = ScrollAxis();
    const auto content = _layoutGroup->GetRectTransform();
    const float length = content->Size()[axis];
    const float view = _scrollTrans->Size()[axis];
    const float pivot = content->Pivot()[axis];
    Vector2 limits(length * (scrollLimit.x + pivot - 1) + view / 2, length * (scrollLimit.y + pivot - 1) - view / 2);
    if (axis == AxisY) {
        limits += isManuallyOffset ? Vector2(-1, 1) * _layoutContentScrollOffsetChanges
                                   : Vector2(view * (0.5f - content->AnchorMax().y));
    }

    const float position = content->AnchoredPosition()[axis];
    if (position < limits.x) return SwitchLine(-1);
    return position > limits.y && SwitchLine(1);
}

bool CellWindow::SwitchLine(int side) {
    const bool startsAtLeft = ScrollAxis() == AxisX && _layoutGroup.Is<GridLayout>();
    const int direction = startsAtLeft ? -side : side;
    Weak<RectTransform> moved;
    for (int pass = 0; pass < _rowsOrColumn; ++pass) moved = SwitchCell(direction);
    if (!moved) return false;

    const Axis axis = ScrollAxis();
    const auto content = _layoutGroup->GetRectTransform();
    Vector2 position = content->AnchoredPosition();
    position[axis] -= static_cast<float>(side) * (moved->Size()[axis] + _spacing);
    content->SetAnchoredPosition(position);
    return true;
}

Weak<RectTransform> CellWindow::SwitchCell(int direction) {
    const int cells = static_cast<int>(cellInstance.size());
    const bool hasRoom = direction < 0 ? currentCellIndex > 0 : currentCellIndex + cells < ItemCount();
    if (cells == 0 || ItemCount() == 0 || !(hasRoom || canLoop)) return nullptr;

    currentCellIndex = CampListData(currentCellIndex + direction);
    if (direction < 0) {
        std::ranges::rotate(cellInstance, cellInstance.end() - 1);
        cellInstance.front()->GetObject()->SetAsFirstSibling();
        BindCell(cellInstance.front(), currentCellIndex);
        return cellInstance.front();
    }
    std::ranges::rotate(cellInstance, cellInstance.begin() + 1);
    cellInstance.back()->GetObject()->SetAsLastSibling();
    BindCell(cellInstance.back(), CampListData(currentCellIndex + cells - 1));
    return cellInstance.back();
}

}  // namespace ui
