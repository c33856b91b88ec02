#pragma once

#include <deque>
#include <vector>

#include "engine/core/list.h"
#include "engine/gui/layout/layout_group.h"
#include "ui/layer.h"
#include "ui/scrolling/drag_movers.h"

namespace ui {

/// A few cells that form a window on many items. When the content nears an end, the cells at the other end move over
/// and the content is shifted back to hide that. It sits beside a `TorvicScroll`, and a list derives from
/// `TorvicScrollDatas`.
///
/// A vertical list's viewport has its pivot at the top. A horizontal list starts at the right, so its row is reversed;
/// a grid cannot be, and starts at the left.
class CellWindow : public Component {
public:
    DESCRIBED(CellWindow);

    /// Builds the window anew around the current index, and gives that item's cell, if there is one.
    virtual Weak<RectTransform> InitScroll();
    virtual void JumpToIndex(int index);
    /// Brings a cell to the viewport's origin.
    void MoveToPoint(Weak<RectTransform> globalPoint);

    /// Of the item in the first cell.
    int CurrentCellIndex() const { return currentCellIndex; }
    const std::deque<Weak<RectTransform>>& CellInstances() const { return cellInstance; }

protected:
    virtual int ItemCount() const = 0;
    virtual void BindCell(Weak<RectTransform> cell, int index) = 0;

    void WhenCreated() override;
    void WhenEnabled() override { InitScroll(); }

    Weak<TorvicScroll> _torvicScroll;

private:
    void GetLayoutType();
    Axis ScrollAxis() const;
    /// The index within the data, wrapped around.
    int CampListData(int index) const;
    Weak<RectTransform> PullCellInstance();
    void PushCellInstance(Weak<RectTransform> cell);

    /// Returns whether the window has moved.
    bool CheckScrollLimit();
    /// Brings one line over to the top or right (-1), or to the bottom or left (1).
    bool SwitchLine(int side);
    /// Gives the cell that has moved, or nothing at the end of the data.
    Weak<RectTransform> SwitchCell(int direction);

    Weak<RectTransform> _scrollTrans;  ///< The viewport.
    Weak<LayoutGroup> _layoutGroup;    ///< On the content. It decides the axis.
    Weak<RectTransform> cellSource;
    Vector2 scrollLimit{0.05f, 0.95f};  ///< The places in the content at which cells are switched.
    int minCellSize = 3;                ///< The number of cells.
    bool canLoop = false;
    int currentCellIndex = 0;
    bool isManuallyOffset = false;  ///< The limits are widened by the next, and take no account of the anchor.
    float _layoutContentScrollOffsetChanges = 30;

    std::deque<Weak<RectTransform>> cellInstance;
    std::deque<Weak<RectTransform>> cellPool;
    Weak<RectTransform> _poolParentTrans;
    float _spacing = 0;
    int _rowsOrColumn = 1;
};

/// What a cell of a `TorvicScrollDatas<T>` has on its object.
template <class T>
class ITorvicScrollCell {
public:
    virtual void InitCell(T data) = 0;
    virtual T GetCellData() const = 0;
    /// Whatever the cell wants its screen to reach.
    virtual Weak<Object> GetOtherData() { return nullptr; }

protected:
    ~ITorvicScrollCell() = default;
};

template <class T>
class TorvicScrollDatas : public CellWindow {
public:
    void AddRange(const List<T>& items) {
        cellDatas.AddRange(items);
        InitScroll();
    }
    void RemoveRange(const List<T>& items) {
        cellDatas.RemoveAll([&](const T& item) { return items.Contains(item); });
        InitScroll();
    }
    void ClearData() {
        cellDatas.Clear();
        InitScroll();
    }
    void JumpToCellData(const T& data) {
        if (const int index = cellDatas.IndexOf(data); index >= 0) JumpToIndex(index);
    }
    std::vector<Weak<Object>> GetCurrentCellInstancesOtherData() const {
        std::vector<Weak<Object>> others;
        for (const auto& cell : CellInstances()) others.push_back(ViewOf(cell)->GetOtherData());
        return others;
    }

    /// Call `InitScroll` after changing it.
    List<T> cellDatas = List<T>::New();

private:
    static Weak<ITorvicScrollCell<T>> ViewOf(Weak<RectTransform> cell) {
        const auto view = cell->template Find<ITorvicScrollCell<T>>();
        if (!view) throw MissingError("Cell Source must have a component that implements ITorvicScrollCell");
        return view;
    }

    int ItemCount() const override { return cellDatas.Count(); }
    void BindCell(Weak<RectTransform> cell, int index) override { ViewOf(cell)->InitCell(cellDatas[index]); }
};

}  // namespace ui
