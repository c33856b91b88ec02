#pragma once

#include <vector>

#include "engine/animation/tween.h"
#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/rect_transform.h"
#include "race/layer.h"

namespace race {

class CountDownTextAnimation;
class NitroButton;

/// The offer of a full tank for watching an advert: a panel that slides in by its own width. It is enabled while it
/// shows, and moves on real time.
class NitroButtonAds : public Component {
public:
    DESCRIBED(NitroButtonAds);

    void On();
    void Off();
    void ClickNitroAds();

private:
    void WhenCreated() override { _restX = _rectPanel->AnchoredPosition().x; }
    void WhenEnabled() override { _buttonNitro->OnClick += Bind(this, &NitroButtonAds::ClickNitroAds); }
    void WhenDisabled() override;
    /// Gives the fade.
    Tween Slide(bool isIn);

    Weak<Button> _buttonNitro;
    Weak<RectTransform> _haloRect;
    Weak<RectTransform> _iconRect;
    Weak<RectTransform> _rectPanel;
    Weak<CanvasGroup> _canvasGroupIcon;
    float _durationFade = 0.4f;

    float _restX = 0;
    Tween _rotateTween;
    Tween _pingPongTween;
};

/// Swaps the nitro button for the offer as `NitroAdController` asks, and counts down before the race goes on.
class NitroButtonControl : public Component {
public:
    DESCRIBED(NitroButtonControl);

private:
    void WhenCreated() override;
    void OpenNitroAds();
    void NitroAdsPauseHander(Action<> pause);
    void NitroAdsResumeHander(bool isWatchedAds, Action<> resume);
    void NitroAdsClose();

    Weak<NitroButton> _nitroButton;
    Weak<NitroButtonAds> _nitroButtonAds;
    Weak<CountDownTextAnimation> _countDownUi;
};

/// Tells the player that there is no advert to watch.
class PopupNoAdsAvailable : public Component {
public:
    DESCRIBED(PopupNoAdsAvailable);

    void Show(Action<> onShow, Action<> onHide);
    void Hide();

private:
    void WhenCreated() override;

    std::vector<Weak<Button>> _buttonsHide;
    Weak<SceneObject> _popup;

    Action<> _onHide;
};

}  // namespace race
