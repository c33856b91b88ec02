#pragma once

#include <vector>

#include "engine/core/list.h"
#include "engine/gui/controls/scroll_view.h"
#include "engine/gui/layout/alignment.h"

namespace engine {

/// Shows any number of items in a scroll view with only as many cells as can be seen. The cells are copies of one
/// template, all of its size, in one or more columns (rows, when the view scrolls sideways). The view's content must
/// have no layout of its own.
class RecyclingList : public GuiComponent {
public:
    DESCRIBED(RecyclingList);

    using Binder = Action<Weak<SceneObject>, int>;

    /// `bind` is given a cell and the index of the item that it must show, whenever that changes. The scroll position
    /// stays as far as it can.
    void SetItems(int count, Binder bind);
    /// The same for cells with a component of class Cell: `list->Show<CarCell>(cars, &CarCell::SetCar)`.
    template <class Cell, class Item, class Fill>
    void Show(const List<Item>& items, Fill fill) {
        SetItems(items.Count(), [items = items.Copy(), fill](Weak<SceneObject> cell, int index) {
            std::invoke(fill, *cell->Find<Cell>(), items[index]);
        });
    }
    /// Binds every visible cell again.
    void Refresh() { SetItems(_count, _bind); }

    int Count() const { return _count; }
    /// Absent while the item is out of sight.
    Weak<SceneObject> CellOf(int index) const;
    /// Brings an item to the start of the viewport (0), its middle (0.5) or its end (1), as far as the list allows.
    void JumpTo(int index, float place = 0);

private:
    struct Slot {
        Weak<RectTransform> Cell;
        int Index = -1;  ///< Of the item that it shows; -1 while it is spare.
    };

    /// All that follows from the template, the viewport and the count. x runs across the list and y along it.
    struct Metrics {
        Vector2 Cell;
        Vector2 Step;
        Vector2 Start;
        int PerLine = 1;
        float Length = 0;
        float ViewLength = 0;
    };

    void WhenCreated() override;

    bool IsVertical() const { return _scrollView->Scrolls(AxisY); }
    /// Turns between the screen's axes and those of `Metrics`.
    Vector2 Turned(Vector2 vector) const { return IsVertical() ? vector : Vector2(vector.y, vector.x); }
    Metrics Measure() const;
    void SizeContent(const Metrics& metrics) const;
    /// How far the start of the content lies before that of the viewport.
    float Scrolled() const;
    void ScrollTo(float distance, const Metrics& metrics);
    void Update();
    Weak<RectTransform> TakeCell(int index);
    void PlaceCell(RectTransform& cell, int index, const Metrics& metrics) const;

    Weak<ScrollView> _scrollView;
    Weak<RectTransform> _cell;  ///< Where it has no size across the list, it takes all the room.
    int _columns = 1;           ///< 0 is as many as fit.
    Vector2 _spacing;
    Insets _padding;

    int _count = 0;
    Binder _bind;
    std::vector<Slot> _slots;
};

}  // namespace engine
