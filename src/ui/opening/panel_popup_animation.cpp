/*
 * Runs a panel through showing and hiding. Enabling the object starts the scale in; a click on the
 * empty area, a press anywhere if so set, or a direct call starts the scale out, and HideCompleted
 * then switches the object off. Events mark both ends of each motion.
 */
#include "ui/opening/panel_popup_animation.h"

#include <utility>

#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/platform/input.h"

namespace ui {

DESCRIBE(PanelPopupAnimation, FIELD(_popupTransform).Optional(), FIELD(_clickEmpty).Optional(), FIELD(_startScale),
         FIELD(_endScale), FIELD(_duration), FIELD(_isClickToHide), FIELD(_popupEaseType), FIELD(_hideEaseType),
         FIELD(OnStartShow), FIELD(OnCompleteShow), FIELD(OnStartHide), FIELD(OnCompleteHide), METHOD(StartShow),
         METHOD(StartHide));

void PanelPopupAnimation::StartShow() {
    // A repeated call does nothing until a hide has completed or the object was disabled. Without
    // a transform the panel counts as showing, but no event is raised.
    if (std::exchange(_isShowing, true) || !_popupTransform) return;

    OnStartShow.Raise();
    Tweens::Kill(this);
    Tweens::Scale(_popupTransform, _endScale, _duration)
        .From(_startScale)
        .With(_popupEaseType)
        .OwnedBy(this)
        .OnComplete([this] { OnCompleteShow.Raise(); });
}

void PanelPopupAnimation::StartHide() {
    if (!GetObject()->IsActiveInHierarchy()) return;

    OnStartHide.Raise();
    _isHiding = true;
    if (!_popupTransform) return HideCompleted();
    Tweens::Scale(_popupTransform, _startScale, _duration)
        .With(_hideEaseType)
        .OwnedBy(this)
        .OnComplete(Bind(this, &PanelPopupAnimation::HideCompleted));
}

void PanelPopupAnimation::HideCompleted() {
    // Listeners to OnCompleteHide run last, so they find the panel switched off and may show it
    // again.
    _isShowing = false;
    GetObject()->SetActive(false);
    OnCompleteHide.Raise();
}

void PanelPopupAnimation::WhenEnabled() {
    StartShow();
    _isHiding = false;
    // WhenDisabled takes this off again, so that enabling the panel repeatedly does not stack
    // handlers.
    if (_clickEmpty) _clickEmpty->OnClick += Bind(this, &PanelPopupAnimation::StartHide);
}

void PanelPopupAnimation::WhenDisabled() {
    _isShowing = false;
    if (_clickEmpty) _clickEmpty->OnClick -= Bind(this, &PanelPopupAnimation::StartHide);
    Tweens::Kill(this);
}

void PanelPopupAnimation::EachFrame() {
    // Without the _isHiding check, a second press would raise OnStartHide again.
    if (_isClickToHide && !_isHiding && Input::PointerWentDown()) StartHide();
}

}  // namespace ui
