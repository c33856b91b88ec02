#pragma once

#include "engine/animation/tween.h"
#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "engine/scene/component.h"
#include "ui/layer.h"

namespace ui {

/// Each time that the layer around a component is shown.
void WhenLayerShows(const Component& member, Action<> action);

/// To be called when something opens that a tap on the button closes. The second tap of a double tap would do so at
/// once.
void IgnoreSecondTap(Weak<Button> closer);

/// Pops a panel up and fades its dim in whenever its layer is shown.
class AnimShowUIPopup : public Component {
public:
    DESCRIBED(AnimShowUIPopup);

    void PlayAnim();
    /// The second tap of a double tap would close what the first has opened. It can come after the animation.
    void LockDim();

private:
    void WhenCreated() override;
    /// A popup inside a screen opens like this, and its layer has long been shown.
    void WhenEnabled() override { LockDim(); }

    Weak<RectTransform> panelRect;
    Weak<CanvasGroup> dimCanvasGroup;
    float duration = 0.4f;
    Ease easeType = Ease::OutBack;

    Tween _mainSequence;
    Tween _dimLock;
};

}  // namespace ui
