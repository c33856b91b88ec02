#pragma once

#include "engine/animation/tween.h"
#include "engine/gui/rect_transform.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// Puts a bubble beside the item that it explains, with an arrow that points at it. It is on the bubble's full-screen
/// root; the panel has its pivot at the top, and hides until it has its place.
class PopupPlaceSetup : public Component {
public:
    DESCRIBED(PopupPlaceSetup);

    /// Without an item, the panel lies at the foot of the screen.
    Task<> Setup(Weak<RectTransform> item);

private:
    Rect InOwnSpace(const RectTransform& item);
    void PointAt(const Rect& item);

    Weak<RectTransform> panelRect;
    Weak<RectTransform> arrowBottomRect;  ///< Under the panel.
    Weak<RectTransform> arrowTopRect;
    Tween _popUp;
};

}  // namespace menu
