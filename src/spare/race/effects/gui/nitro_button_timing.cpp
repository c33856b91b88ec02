/*
 * Animates the slider of a button's material in answer to the nitro events of the player's car. An
 * event picks a ramp and a state through Run, and LateInFrame then advances that ramp until its
 * time is up. The list of timings needs three entries, in the order use, receive, stop. A separate
 * component sweeps the same slider once on request.
 */
#include "spare/race/effects/gui/nitro_button_timing.h"

#include <utility>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/core/log.h"
#include "engine/gui/controls/slider.h"
#include "race/effects/ramp.h"
#include "race/effects/shader_id_lib.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(IntroTiming, FIELD(Value), FIELD(Time), FIELD(PassValue));
DESCRIBE(NitroButtonTiming, FIELD(_image), FIELD(_introTimings), METHOD(Play));
DESCRIBE(ButtonUIEffect, FIELD(_image), FIELD(_time), METHOD(RunEffect));

void NitroButtonTiming::LoadValueTiming() {
    _index = 0;
    // Values of 1, 3 and 0 get the starts 0, 1 and 3.
    for (float value = 0; IntroTiming & ramp : _introTimings) ramp.PassValue = std::exchange(value, ramp.Value);
}

void NitroButtonTiming::ResetValue() {
    // Stops the running ramp too, or LateInFrame would overwrite the 0.
    _isStart = false;
    _image->GetMaterial()->SetFloat(ShaderIDLib::Slider, 0);
}

void NitroButtonTiming::WhenEnabled() {
    // Set first, so that the base class already finds the player's car in _controller.
    _controller = Player::CurrentCar();
    BaseCarEffect::WhenEnabled();
}

void NitroButtonTiming::Listen(CarEvents& car) {
    On(car.OnPlayerUseNitro, &NitroButtonTiming::PlayNitro);
    On(car.OnReceviedNitro, &NitroButtonTiming::ReceivedNitro);
    On(car.OnStopUseNitro, &NitroButtonTiming::StopUseNitro);
    On(car.OnInterruptNitro, &NitroButtonTiming::InterruptNitro);
}

void NitroButtonTiming::LateInFrame() {
    if (!_isStart) return;
    const IntroTiming& ramp = _introTimings.at(_index);
    _time += Time::Delta();
    _image->GetMaterial()->SetFloat(ShaderIDLib::Slider, ramp.GetValueByTime(_time));
    _isStart = _time < ramp.Time;
    // After a stop the image is switched off only when its ramp has run out, so the fade stays
    // visible.
    if (!_isStart && _state == NitroButtonEffectState::HideNitro) SetEffectImage(false);
}

void NitroButtonTiming::ReceivedNitro() {
    // Nitro received during use doesn't cut off the ramp for using it.
    if (_state == NitroButtonEffectState::UseNitro) return;
    SetEffectImage(true);
    Run(1, NitroButtonEffectState::ReceiveNitro);
}

void NitroButtonTiming::InterruptNitro() {
    constexpr float FarBeyondTheEnd = 10;
    // Once a stop has begun its state must remain, because LateInFrame hides the image only in
    // that state.
    if (_state == NitroButtonEffectState::HideNitro) return;
    _state = NitroButtonEffectState::InterruptNitro;
    _image->GetMaterial()->SetFloat(ShaderIDLib::Slider, FarBeyondTheEnd);
}

void NitroButtonTiming::Run(int index, NitroButtonEffectState state) {
    _index = index;
    _state = state;
    _time = 0;
    _isStart = true;
}

void ButtonUIEffect::RunEffect() {
    // Starts the sweep over instead of letting two run at once.
    StopRoutines();
    StartRoutine(Ramp(_time, Bind(this, &ButtonUIEffect::SetSlider)));
}

void ButtonUIEffect::SetSlider(float value) {
    _image->GetMaterial()->SetFloat(ShaderIDLib::Slider, value);
}

}  // namespace race
