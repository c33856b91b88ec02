/*
 * Each frame the press on the controls is compared with the car's `Rev`, and a difference goes to
 * Accelerate, which holds or releases the rev and starts or damps the shake of the message. The
 * `Rev` answers through two events: a new state goes to the dial, and the stop ends the shake,
 * fades the group and disables the component. WhenCreated has to find the `Rev` and its gauge
 * before EachFrame can use them. Without a minigame EachFrame just raises OnPressing, but the stop
 * still hands over to the HUD.
 */
#include "race/hud/start/rev_ui.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/tasks/wait.h"
#include "race/basics/listening.h"
#include "race/hud/controls/input_controller.h"
#include "race/hud/screen/hud_anim_controller.h"
#include "race/hud/start/rev_dial.h"
#include "race/session/session_slots.h"
#include "race/tracking/gameplay_monitor.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "race/vehicle/rev/rev.h"

namespace race {

DESCRIBE(RevUI, FIELD(startRevRemoveConfig), FIELD(_controlUI), FIELD(hudAnimController), FIELD(canvasGroup),
         FIELD(_dial), FIELD(_messageTextTrans), FIELD(_hideDuration), FIELD(shakeDuration), FIELD(shakeAmount),
         FIELD(acceleratorImg), FIELD(acceleratorImgNormalColor), FIELD(acceleratorImgPressedColor),
         FIELD(acceleratorImgPressedScale), FIELD(_idleRing), FIELD(_acceleratorPulse), FIELD(_perfectGlow),
         METHOD(ChangeAcceleratorImgState), METHOD(AcceleratorEffectOnRevStart), METHOD(OnDoneRev), METHOD(StartShake),
         METHOD(StopShake), METHOD(StopShakeImmediately));

void RevUI::HideRev() {
    hudAnimController->TransitionMiniGame(_hideDuration);
    hudAnimController->ShowHub(_hideDuration);
    FadeOut(_hideDuration);
}

void RevUI::FadeOut(float fadeOutTime) {
    // Touches are let through before the fade begins, so the group does not hold back a finger
    // while it is still partly visible.
    canvasGroup->SetBlocksTouches(false);
    Tweens::Fade(canvasGroup, 0, fadeOutTime);
}

void RevUI::ChangeAcceleratorImgState(bool pressed) {
    acceleratorImg->SetColor(pressed ? acceleratorImgPressedColor : acceleratorImgNormalColor);
    acceleratorImg->GetTransform()->SetLocalScale(Vectors::One * (pressed ? acceleratorImgPressedScale : 1));
}

void RevUI::OnDoneRev() {
    // Reads the stored state, so the final one has to go through OnChangeState first, as in
    // StopRev.
    if (curentRevState == RevState::Perfect) _perfectGlow.Play();
}

void RevUI::StartShake() {
    // Ends a DampShake left from the last release, which would otherwise bring the message to rest
    // in the middle of the new shake.
    StopRoutines();
    isShaking = true;
}

void RevUI::StopShake() {
    // This has to come first: it stops the running routines, and clears isShaking so that
    // EachFrame does not shake at full strength over the damped shake.
    StopShakeImmediately();
    StartRoutine(DampShake());
}

void RevUI::StopShakeImmediately() {
    StopRoutines();
    isShaking = false;
    _messageTextTrans->SetAnchoredPosition(originalPos);
}

void RevUI::WhenCreated() {
    // Taken before the early returns, since StopRev puts the message back here even in a race
    // without a minigame. Shakes are offsets from this point and so do not add up.
    originalPos = _messageTextTrans->AnchoredPosition();
    if (SessionSlots::Current().IsTutorial()) return GetObject()->SetActive(false);
    _rev = FindPlayerRev();
    if (!_rev) return SetEnabled(false);
    _minigameActive = startRevRemoveConfig->IsMinigameActive();
    if (!_minigameActive) return;

    _gauge = RevGauge::OfPlayerCar();
    _dial->ShowZones(_gauge.Yellow, _gauge.Green, _gauge.Red);
}

void RevUI::WhenEnabled() {
    Listen(true);
    _dial->ShowColors(RevState::Normal);
    revStarted = false;
}

void RevUI::EachFrame() {
    const bool isPressed = _controlUI->IsPressing();
    if (!_minigameActive) {
        if (isPressed) OnPressing.Raise();
        return;
    }
    // The rev's own flag is the reference, so Accelerate runs only while the finger and the rev
    // disagree.
    if (isPressed != _rev->IsRevving) Accelerate(isPressed);
    if (!revStarted) _idleRing.KeepPulsing();
    if (isPressed) _dial->ShowZones(_gauge.Yellow, _rev->GetCurrentRevGreenrangeValue(), _gauge.Red);
    if (isShaking) ShakeAction(1);
    _dial->ShowValue(_rev->Value, _gauge.MaxRev);
}

void RevUI::Listen(bool isListening) {
    const auto car = Player::CurrentCar();
    if (!car) return;
    const Listening listen(this, isListening);
    listen(car->OnRevStateChange, &RevUI::OnChangeState);
    listen(car->OnRevStop, &RevUI::StopRev);
}

void RevUI::Accelerate(bool isPressed) {
    if (isPressed) {
        revStarted = true;
        _rev->HoldRev();
        AcceleratorEffectOnRevStart();
        StartShake();
    } else {
        _rev->ReleaseRev();
        StopShake();
    }
    ChangeAcceleratorImgState(isPressed);
}

void RevUI::OnChangeState(RevState state) {
    curentRevState = state;
    _dial->ShowState(state);
}

void RevUI::StopRev(RevState state) {
    // The state is stored first because OnDoneRev reads it. Disabling comes last and, through
    // WhenDisabled, drops both listeners.
    OnChangeState(state);
    if (state == RevState::Perfect) GameplayMonitor::Current().OnPerfectRev.Raise();
    OnDoneRev();
    StopShakeImmediately();
    HideRev();
    SetEnabled(false);
}

void RevUI::ShakeAction(float strength) {
    if (Time::Scale() == 0) return;
    // The reach grows with the rev: at half of MaxRev, with a shakeAmount of 5 and full strength,
    // it is 2.5 either way on each axis.
    _messageTextTrans->SetAnchoredPosition(originalPos +
                                           RandomJitter(_rev->Value / _gauge.MaxRev * shakeAmount * strength));
}

Routine RevUI::DampShake() {
    for (float left = shakeDuration; left > 0; left -= Time::Delta()) {
        // Over the last quarter the strength falls in a straight line: of 0.3 seconds, it is 1
        // with 0.075 left and 0.5 with 0.0375 left.
        ShakeAction(Math::InverseLerp(0, shakeDuration / 4, left));
        co_await NextFrame();
    }
    _messageTextTrans->SetAnchoredPosition(originalPos);
}

}  // namespace race
