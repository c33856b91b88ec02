#pragma once

#include <vector>

#include "engine/gui/controls/scroll_view.h"
#include "engine/gui/layout/layout_group.h"
#include "ui/layer.h"

namespace ui {

/// Makes a scroll view without limits an endless carousel: it puts a copy of the items before and after them, and
/// jumps by one set when the content has gone that far. The items have one size, and together fill the view.
class LoopingScroll : public Component {
public:
    DESCRIBED(LoopingScroll);

protected:
    explicit LoopingScroll(Axis axis) : _axis(axis) {}

private:
    void WhenStarted() override;
    float SetLength() const;
    void UpdateScrollRect();

    Weak<ScrollView> scrollRect;
    std::vector<Weak<RectTransform>> ItemList;
    Axis _axis;
};

}  // namespace ui
