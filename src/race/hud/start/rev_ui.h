#pragma once

#include "engine/gui/canvas.h"
#include "engine/gui/rect_transform.h"
#include "race/basics/car_enums.h"
#include "race/hud/start/start_effects.h"
#include "race/layer.h"
#include "race/vehicle/rev/rev_settings.h"

namespace race {

class BaseCarControlUI;
class HUDAnimController;
class RevDial;

/// The rev minigame: a finger anywhere on the controls is the accelerator. The car's `Rev` does the sums. At the start
/// signal this hands over to the HUD, for the other minigame too.
class RevUI : public Component {
public:
    DESCRIBED(RevUI);

    void HideRev();
    void FadeOut(float fadeOutTime);

    // For the look of the accelerator and the message; content binds them.
    void ChangeAcceleratorImgState(bool pressed);
    void AcceleratorEffectOnRevStart() { _acceleratorPulse.Pulse(); }
    void OnDoneRev();
    void StartShake();
    /// Lets the message come to rest.
    void StopShake();
    void StopShakeImmediately();

    /// Each frame of a press, in a race without a minigame.
    Event<> OnPressing;

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override { Listen(false); }
    void EachFrame() override;
    void Listen(bool isListening);

    void Accelerate(bool isPressed);
    void OnChangeState(RevState state);
    void StopRev(RevState state);
    void ShakeAction(float strength);
    Routine DampShake();

    Weak<StartRevRemoveConfig> startRevRemoveConfig;
    Weak<BaseCarControlUI> _controlUI;
    Weak<HUDAnimController> hudAnimController;
    Weak<CanvasGroup> canvasGroup;
    Weak<RevDial> _dial;
    Weak<RectTransform> _messageTextTrans;
    float _hideDuration = 0.25f;
    float shakeDuration = 0.3f;
    float shakeAmount = 5;
    Weak<Image> acceleratorImg;
    Color acceleratorImgNormalColor = Colors::White;
    Color acceleratorImgPressedColor = Colors::White;
    float acceleratorImgPressedScale = 0.9f;
    GlowPulse _idleRing;  ///< Until the first press.
    GlowPulse _acceleratorPulse;
    PerfectGlow _perfectGlow;

    Weak<Rev> _rev;
    RevGauge _gauge;
    RevState curentRevState = RevState::Normal;
    Vector2 originalPos;
    bool _minigameActive = false;
    bool revStarted = false;
    bool isShaking = false;
};

}  // namespace race
