#include "race/effects/gui/nitro_button_looks.h"

#include <utility>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/core/log.h"
#include "engine/gui/controls/slider.h"
#include "engine/render/material.h"
#include "engine/tasks/wait.h"
#include "race/effects/shader_id_lib.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(NitroEffectButton, FIELD(startRevRemoveConfig), FIELD(ImageIngame), FIELD(ImageStartgame),
         FIELD(ReceiveAnimDuration), FIELD(ReceiveAnimCurve), FIELD(StopAnimDuration), FIELD(StopAnimCurve),
         METHOD(ShowButtonTutorial), METHOD(PlayUseAnimTut), METHOD(PlayStopAnimTut));

namespace {

float DeltaFor(bool isRealTime) {
    return isRealTime ? Time::UnscaledDelta() : Time::Delta();
}

}  // namespace

void NitroEffectButton::ShowButtonTutorial() {
    Log::Info("Show Nitro");
    Begin(Look::Tutorial);
}

void NitroEffectButton::WhenEnabled() {
    ImageStartgame->SetEnabled(!startRevRemoveConfig->IsMinigameActive());
    SetSlider(0);
    _controller = Player::CurrentCar();
    BaseCarEffect::WhenEnabled();
}

void NitroEffectButton::Listen(CarEvents& car) {
    On(car.OnPlayerUseNitro, &NitroEffectButton::PlayUseAnim);
    On(car.OnReceviedNitro, &NitroEffectButton::PlayReceiveAnim);
    On(car.OnStopUseNitro, &NitroEffectButton::PlayStopAnim);
    On(car.OnInterruptNitro, &NitroEffectButton::PlayInterrupt);
}

void NitroEffectButton::PlayUseAnim() {
    ImageStartgame->SetEnabled(false);
    Use(false);
}

void NitroEffectButton::PlayReceiveAnim() {
    if (_isUsingNitro) return;
    Begin(Look::Receive);
    StartRoutine(UpdateTime(ReceiveAnimDuration, ReceiveAnimCurve, false));
}

void NitroEffectButton::PlayInterrupt() {
    _isUsingNitro = false;
    if (_isStopped) return;
    StopRoutines();
    SetSlider(1);
}

void NitroEffectButton::Use(bool isTut) {
    Begin(Look::Use);
    _isUsingNitro = true;
    StartRoutine(PlayUseNitro(isTut));
}

void NitroEffectButton::Stop(bool isTut) {
    Begin(Look::Use);
    _isStopped = true;
    _isUsingNitro = false;
    StartRoutine(UpdateTime(StopAnimDuration, StopAnimCurve, isTut));
}

void NitroEffectButton::Begin(Look look) {
    StopRoutines();
    _isStopped = false;
    ImageIngame->SetEnabled(true);
    ImageIngame->GetMaterial()->SetFloat("_Anim", static_cast<float>(look));
    SetSlider(0);
}

void NitroEffectButton::SetSlider(float value) {
    ImageIngame->GetMaterial()->SetFloat(ShaderIDLib::Slider, value);
}

Routine NitroEffectButton::PlayUseNitro(bool isTut) {
    constexpr float Pace = 3.3f, Held = 0.8f;
    for (float slider = 0; slider < Held; slider += Pace * DeltaFor(isTut)) {
        SetSlider(slider);
        co_await NextFrame();
    }
}

Routine NitroEffectButton::UpdateTime(float duration, Curve curve, bool isTut) {
    for (float time = 0; time < duration; time += DeltaFor(isTut)) {
        SetSlider(curve.Evaluate(time / duration));
        co_await NextFrame();
    }
    SetSlider(1);
    if (std::exchange(_isStopped, false)) ImageIngame->SetEnabled(false);
}

}  // namespace race
