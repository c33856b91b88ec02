#pragma once

#include <vector>

#include "engine/core/list.h"
#include "engine/gui/controls/slider.h"
#include "engine/gui/layout/layout_group.h"
#include "spare/ui/scrolling/torvic_infiniti_scroll.h"
#include "ui/layer.h"
#include "ui/scrolling/drag_movers.h"

namespace ui {

/// Views for a screenful of items and three more lines. Near an end of the content they all take the next line's items
/// and the content is shifted back to hide that. It sits beside a `TorvicInfinitiScroll`, whose content has a layout
/// but does not fit itself to it. A list derives from `TorvicInfinitiScroll_DataController`.
class SlidingWindow : public GuiComponent {
public:
    DESCRIBED(SlidingWindow);

    int NumberItemCanShow() const { return _numberColumn * _numberRow; }
    /// Of the item in the first view.
    int CurrentItemIndex() const { return _currentItemIndex; }

    void HideAllItem();
    /// Brings an item into sight. Only a vertical list can.
    virtual void JumpToIndex(int index);
    void JumpToPosition(float x, float y) { _torvicInfinitiScroll->SetScrollPosition({x, y}); }
    void JumpToPercent(float x, float y) { _torvicInfinitiScroll->SetScrollPercent({x, y}); }
    Vector2 GetPercent() const { return _torvicInfinitiScroll->GetCurrentScrollPercent(); }
    void StopScrollView() { _torvicInfinitiScroll->StopScroll(); }

    bool ForceDisplayAll = false;  ///< A view for every item.
    Event<> OnStartInitData;
    /// When the views have been measured, a frame later; at once for an empty list, and never for an inactive one.
    Event<> OnInitDataDone;

protected:
    virtual int ItemCount() const = 0;
    virtual void BindView(Weak<RectTransform> view, int indexInView, int index) = 0;

    void WhenCreated() override { itemSource->GetObject()->SetActive(false); }
    /// Starts again from the first item.
    void Rebuild();

private:
    void EachFrame() override;

    void CalculateItemSize();
    void AddView();
    Routine CalculateValue();
    void MeasureViews();
    /// A sideways grid does. A row is reversed, and starts at the right.
    bool StartsAtLeft() const;
    void SlideIfNearEnd(Axis axis);
    void ReInitData();

    Weak<TorvicInfinitiScroll> _torvicInfinitiScroll;
    Weak<RectTransform> itemSource;  ///< A child of the content.
    Weak<LayoutGroup> layoutGroup;
    Weak<Scrollbar> scrollbar;  ///< It only shows the position, and runs down.

    std::vector<Weak<RectTransform>> _itemsUses;
    std::vector<Weak<RectTransform>> _itemsPool;
    int _numberColumn = 1;
    int _numberRow = 1;
    int _minimumItemToScroll = 0;
    int _currentItemIndex = 0;
    Vector2 _distanceBetweenItems;  ///< Zero until the views have been measured.
    RoutineHandle _measuring;
};

template <class T>
class TorvicInfinitiScroll_DataController;

/// The view of one item.
template <class T>
class TorvicInfinitiScroll_Item : public Component {
public:
    const T& Data() const { return _data; }
    int Index() const { return _index; }
    void SetIndex(int index) { _index = index; }

    /// `SetupItem` still sees the earlier indices.
    virtual void Init(T data, int indexInView, int realIndex) {
        _data = data;
        SetupItem(std::move(data));
        _index = realIndex;
        IndexInView = indexInView;
    }
    void SetDataController(Weak<TorvicInfinitiScroll_DataController<T>> controller) {
        if (controller) DataController = controller;
    }

    int IndexInView = 0;
    Weak<TorvicInfinitiScroll_DataController<T>> DataController;

protected:
    virtual void SetupItem(T slot) = 0;

private:
    T _data{};
    int _index = 0;
};

template <class T>
class TorvicInfinitiScroll_DataController : public SlidingWindow {
public:
    /// The views are told of `controller`, if there is one.
    void Init(List<T> data, Weak<TorvicInfinitiScroll_DataController> controller = {}) {
        _data = std::move(data);
        _controller = controller;
        Rebuild();
    }

private:
    int ItemCount() const override { return _data.Count(); }
    void BindView(Weak<RectTransform> view, int indexInView, int index) override {
        const auto item = view->template Find<TorvicInfinitiScroll_Item<T>>();
        item->Init(_data[index], indexInView, index);
        item->SetDataController(_controller);
    }

    List<T> _data;
    Weak<TorvicInfinitiScroll_DataController> _controller;
};

}  // namespace ui
