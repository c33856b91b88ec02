#pragma once

#include "engine/gui/controls/scroll_view.h"
#include "ui/layer.h"

namespace ui {

/// Starts its scroll view at the top left, and can bring one cell to the place of another.
class ScrollController : public Component {
public:
    DESCRIBED(ScrollController);

    void ResetScroll() { scrollRect->SetNormalizedPosition({0, 1}); }
    void ScrollToCell();

    Weak<RectTransform> GhostCell;  ///< Where the other should appear.
    Weak<RectTransform> CellToBeDisplayed;

private:
    void WhenStarted() override { ResetScroll(); }

    Weak<ScrollView> scrollRect;
};

}  // namespace ui
