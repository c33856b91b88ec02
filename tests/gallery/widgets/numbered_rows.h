#pragma once

#include "engine/gui/text/text.h"
#include "spare/ui/scrolling/sliding_window.h"
#include "tests/gallery/layer.h"
#include "ui/dynamic_list/dynamic_scroll_view.h"
#include "ui/scrolling/cell_window.h"

namespace gallery {

// A list of the numbers from 0 in each family of scroll list.

/// A cell for all three.
class NumberedRow : public TorvicInfinitiScroll_Item<int>, public ITorvicScrollCell<int>, public IDataLoader {
public:
    DESCRIBED(NumberedRow);

    void InitCell(int data) override { Init(data, 0, data); }
    int GetCellData() const override { return Data(); }
    void LoadData(const std::any& data) override { InitCell(std::any_cast<int>(data)); }

private:
    void SetupItem(int slot) override;

    Weak<Text> _label;
};

class NumberedCellWindow : public TorvicScrollDatas<int> {
public:
    DESCRIBED(NumberedCellWindow);

    void ShowRows(int count);

private:
    void WhenStarted() override;
};

class NumberedSlidingWindow : public TorvicInfinitiScroll_DataController<int> {
public:
    DESCRIBED(NumberedSlidingWindow);

    void ShowRows(int count);

private:
    void WhenStarted() override;
};

class NumberedDynamicList : public Component {
public:
    DESCRIBED(NumberedDynamicList);

    void ShowRows(int count);

private:
    void WhenStarted() override;

    Weak<DynamicScrollViewData> _list;
    Weak<DynamicScrollViewElement> _cell;
};

}  // namespace gallery
