#pragma once

#include <vector>

#include "engine/animation/tween.h"
#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "menu/layer.h"
#include "services/cache/back_key.h"
#include "ui/pressing/custom_raycast_filter.h"

namespace menu {

/// Asks whether the player really wants to skip a tutorial.
class PopupNotifiSkipTutorial : public Component {
public:
    DESCRIBED(PopupNotifiSkipTutorial);

    void Show() { GetObject()->SetActive(true); }
    void ClickYes();
    void Hide();

    Event<> OnClickYes;
    Event<> OnHide;
};

/// Darkens the menu while a tutorial points at something, and keeps touches and the back key off all the rest.
class DimTutorial : public Component {
public:
    DESCRIBED(DimTutorial);

    // Touches pass through inside these rectangles: a single one, and those of a list.

    void SetRectAllow(Weak<RectTransform> rect) { _raycastFilter->SetRectAllow(rect); }
    void AddRectAllow(Weak<RectTransform> rect) { _raycastFilter->AddRectAllow(rect); }
    void RemoveRectAllow(Weak<RectTransform> rect) { _raycastFilter->RemoveRectAllow(rect); }
    void RemoveAllRectAllow() { _raycastFilter->RemoveAllRectAllow(); }

    /// When off, every touch reaches the menu.
    void SetBlock(bool isBlock) { _raycastFilter->ActiveRaycastTarget(isBlock); }
    /// For taps on the dim itself.
    void AddInteractEvent(Action<> action) { _raycastFilter->OnInteract += std::move(action); }
    void RemoveInteractEvent(const Action<>& action) { _raycastFilter->OnInteract -= action; }

    /// The player can skip while somebody listens.
    void AddListenerSkip(Action<> action);
    void RemoveListenerSkip(const Action<>& action);

    /// Smoothly, since a hint often comes between two dark popups. Touches are kept off or let through at once.
    void Show(bool isShown);
    /// Without its overlay, the dim cannot be seen but still catches touches.
    void EnableOverlay(bool enable);

private:
    void WhenCreated() override { ActiveSkipButton(!_onClickSkip.empty()); }
    void WhenEnabled() override { BackKey::Hold(this); }
    void WhenDisabled() override { BackKey::LetGo(this); }

    void ActiveSkipButton(bool enable);
    void OnClickSkip();
    void RaiseSkip();
    void HidePopupSkipHandler() { _raycastFilter->OffRectAllow = false; }

    Tween _fade;
    Weak<CanvasGroup> _canvasGroup;
    Weak<Image> _image;
    Weak<CustomRaycastFilter> _raycastFilter;
    Weak<Button> _skipButton;
    Weak<CanvasGroup> _canvasGroupSkip;
    Weak<PopupNotifiSkipTutorial> _popupSkip;
    std::vector<Action<>> _onClickSkip;
};

}  // namespace menu
