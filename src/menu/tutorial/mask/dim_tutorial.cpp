/*
 * Fades the tutorial's dim in and out and runs the way to skip. The skip button shows while the
 * listener list is not empty; a click opens the question popup and loosens the touch filter, and
 * RaiseSkip runs the listeners. Closing the popup raises OnHide, and HidePopupSkipHandler tightens
 * the filter again.
 */
#include "menu/tutorial/mask/dim_tutorial.h"

#include <algorithm>

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"

namespace menu {

DESCRIBE(PopupNotifiSkipTutorial, FIELD(OnClickYes), FIELD(OnHide), METHOD(ClickYes), METHOD(Hide));
DESCRIBE(DimTutorial, FIELD(_canvasGroup), FIELD(_image), FIELD(_raycastFilter), FIELD(_skipButton),
         FIELD(_canvasGroupSkip), FIELD(_popupSkip), METHOD(OnClickSkip), METHOD(RaiseSkip),
         METHOD(HidePopupSkipHandler));

void PopupNotifiSkipTutorial::ClickYes() {
    OnClickYes.Raise();
    // Yes closes through Hide too, so OnHide follows either answer, and after OnClickYes.
    Hide();
}

void PopupNotifiSkipTutorial::Hide() {
    OnHide.Raise();
    GetObject()->SetActive(false);
}

void DimTutorial::AddListenerSkip(Action<> action) {
    _onClickSkip.push_back(std::move(action));
    ActiveSkipButton(true);
}

void DimTutorial::RemoveListenerSkip(const Action<>& action) {
    // Takes out the first equal action alone; one that was added twice must be removed twice
    // before the button can go.
    const auto found = std::ranges::find(_onClickSkip, action);
    if (found == _onClickSkip.end()) return;

    _onClickSkip.erase(found);
    if (_onClickSkip.empty()) ActiveSkipButton(false);
}

void DimTutorial::Show(bool isShown) {
    constexpr float Seconds = 0.2f;
    // Starts from clear only when the dim was off. Shown again in the middle of a fade, it goes on
    // from its present alpha without a flicker.
    if (isShown && !GetObject()->IsActiveSelf()) _canvasGroup->SetAlpha(0);
    _canvasGroup->SetBlocksTouches(isShown);
    // Ends a running hide as well, whose completion would otherwise switch the object off after it
    // has been shown again.
    _fade.Kill();
    _fade = Tweens::Fade(_canvasGroup, isShown ? 1 : 0, Seconds);
    if (isShown) {
        GetObject()->SetActive(true);
    } else {
        _fade.OnComplete([self = Weak(this)] { self->GetObject()->SetActive(false); });
    }
}

void DimTutorial::EnableOverlay(bool enable) {
    constexpr float OverlayAlpha = 0.6f;
    auto color = _image->GetColor();
    color.a = enable ? OverlayAlpha : 0;
    _image->SetColor(color);
}

void DimTutorial::ActiveSkipButton(bool enable) {
    _skipButton->SetInteractable(enable);
    _canvasGroupSkip->SetAlpha(enable ? 1.0f : 0.0f);
    _canvasGroupSkip->SetBlocksTouches(enable);
}

void DimTutorial::OnClickSkip() {
    _raycastFilter->OffRectAllow = true;  // While the player is asked.
    _popupSkip->Show();
}

void DimTutorial::RaiseSkip() {
    // Runs over a copy, because an action may remove itself from the list, which would invalidate
    // the loop's iterators.
    for (const auto& action : std::vector(_onClickSkip)) action();
}

}  // namespace menu
