#pragma once

#include "engine/animation/tween.h"
#include "engine/core/event.h"
#include "engine/gui/controls/button.h"
#include "ui/layer.h"

namespace ui {

/// Scales a panel in when its object is switched on, and out again before it switches the object off.
class PanelPopupAnimation : public Component {
public:
    DESCRIBED(PanelPopupAnimation);

    /// Also while it is on its way out.
    bool IsShowing() const { return _isShowing; }
    void StartShow();
    void StartHide();
    void HideCompleted();

    Event<> OnStartShow;
    Event<> OnCompleteShow;
    Event<> OnStartHide;
    Event<> OnCompleteHide;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override;

    Weak<Transform> _popupTransform;
    Weak<Button> _clickEmpty;
    Vector3 _startScale{0.5f, 0.5f, 0.5f};
    Vector3 _endScale{1, 1, 1};
    float _duration = 0.5f;
    bool _isClickToHide = false;  ///< A press anywhere hides it.
    Ease _popupEaseType = Ease::OutBack;
    Ease _hideEaseType = Ease::InBack;

    bool _isShowing = false;
    bool _isHiding = false;
};

}  // namespace ui
