#pragma once

#include "engine/animation/tween.h"
#include "engine/gui/canvas.h"
#include "engine/gui/input/pointer_router.h"
#include "engine/scene/component.h"
#include "ui/layer.h"

namespace ui {

/// Each time that the layer around a component is shown.
void WhenLayerShows(const Component& member, Action<> action);

/// Pops a panel up and fades its dim in whenever its layer is shown.
class AnimShowUIPopup : public Component {
public:
    DESCRIBED(AnimShowUIPopup);

    void PlayAnim();

private:
    void WhenCreated() override;
    /// A popup inside a screen opens like this, and its layer has long been shown.
    void WhenEnabled() override { PointerRouter::IgnoreSecondTap(); }

    Weak<RectTransform> panelRect;
    Weak<CanvasGroup> dimCanvasGroup;
    float duration = 0.4f;
    Ease easeType = Ease::OutBack;

    Tween _mainSequence;
};

}  // namespace ui
