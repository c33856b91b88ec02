#pragma once

#include "engine/animation/tween.h"
#include "engine/gui/controls/scroll_view.h"
#include "menu/layer.h"

namespace menu {

/// Moves a vertical list to one of its cells. 1 is the top of the list and 0 its end.
class ShowRoom_ItemScroller : public Component {
public:
    DESCRIBED(ShowRoom_ItemScroller);

    /// Brings the cell to the top of the view, as far as the list allows.
    void ScrollToTarget(Weak<RectTransform> item);
    /// The same, always smoothly.
    void ScrollToIndex(Weak<RectTransform> item);
    void ScrollToPosition(float normalized);
    void SetDefaultScrollPosition() { ScrollToPosition(1); }

private:
    float PositionOf(const RectTransform& item) const;
    void ScrollSmoothly(float target, float seconds);

    Weak<ScrollView> scrollRect;
    float _targetOffset = 0;  ///< Left free above the cell.
    bool isSmoothScroll = false;
    float scrollSpeed = 0.6f;     ///< Seconds of a smooth scroll to a target.
    float scrollDuration = 0.3f;  ///< Seconds of `ScrollToIndex`.
    Tween _scroll;
};

}  // namespace menu
