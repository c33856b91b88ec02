#pragma once

#include <vector>

#include "common/variables/variable_object.h"
#include "engine/gui/canvas.h"
#include "race/hud/screen/transition_ui_element.h"
#include "race/layer.h"

namespace race {

/// What both ways of bringing the HUD in work on.
class BaseHUDAnimController : public Component {
public:
    DESCRIBED(BaseHUDAnimController);

    /// Slides the start's elements out.
    void TransitionMiniGame(float transitionTime);
    /// Slides those of the race out.
    void TransitionHUD(float transitionTime);
    void HUDFadeIn(float duration);

protected:
    /// Takes where the elements stand for their places, and puts those of the HUD out of the way.
    void PutHUDAway();

    Weak<CanvasGroup> _hudCanvasGroup;
    std::vector<TransitionUIElement> miniGameUis;
    std::vector<TransitionUIElement> hudUis;
    Weak<IntegerVariable> currentLayout;  ///< The layout's sign.
};

/// Keeps the HUD away during the start, brings it in, and fades it when the player has finished. In the tutorial the
/// item, skill and nitro buttons wait for their own signals.
class HUDAnimController : public BaseHUDAnimController {
public:
    DESCRIBED(HUDAnimController);

    void ShowHub(float duration);
    void ReturnHUDDefault(float transitionTime);
    void HUDFadeOut(float duration);
    void NitroFadeIn(float duration);
    void ShowItemButton();
    void ShowNitroButton() { BringIn(_nitroBtnRect, _returnHUDTime); }
    /// After the layout has moved the elements.
    void ReSetupUI(int layout);

private:
    void WhenCreated() override;
    void WhenEnabled() override { Listen(true); }
    void WhenStarted() override;
    void WhenDisabled() override { Listen(false); }
    void Listen(bool isListening);
    void CheckNitroInTut();
    void BringIn(Weak<RectTransform> rect, float seconds);

    Weak<CanvasGroup> _nitroCanvasGroup;
    Weak<SceneObject> _pauseButton;  ///< Optional, as is the next.
    Weak<SceneObject> _pingIcon;
    Weak<RectTransform> _itemBtnRect;
    Weak<RectTransform> _skillBtnRect;
    Weak<RectTransform> _nitroBtnRect;

    float _returnHUDTime = 0;
    bool _isDontShowUiWithShowHub = false;
};

}  // namespace race
