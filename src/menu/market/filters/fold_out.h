#pragma once

#include "engine/gui/controls/toggle.h"
#include "engine/gui/layout/layout_element.h"
#include "engine/gui/rect_transform.h"
#include "menu/layer.h"

namespace menu {

/// A section that its heading folds away and back.
class FoldOut : public Component {
public:
    DESCRIBED(FoldOut);

    /// At once. `canFold` leaves the heading without an arrow, and without effect.
    void SetAdvanceFilterShow(bool isShow, bool canFold);

private:
    void WhenCreated() override;
    void LateInFrame() override;
    void OnToggleChange(bool isShow);
    /// 0 is folded, and 1 open.
    void Unfold(float share);

    Weak<Toggle> toggleShow;
    Weak<Transform> arrow;
    Weak<LayoutElement> frame;  ///< Clips the content, and follows its height.
    Weak<RectTransform> content;
    float animTime = 0.3f;

    float _share = 0;
    RoutineHandle _folding;
};

}  // namespace menu
