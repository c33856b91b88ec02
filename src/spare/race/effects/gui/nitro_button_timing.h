#pragma once

#include <vector>

#include "engine/gui/graphics/image.h"
#include "engine/scene/component.h"
#include "race/effects/base_car_effect.h"
#include "race/layer.h"
#include "race/vehicle/car_events.h"

namespace race {

/// A value that runs from `PassValue` to `Value` in `Time` seconds.
struct IntroTiming {
    DESCRIBED(IntroTiming);

    float GetValueByTime(float time) const { return Time > 0 ? Math::Lerp(PassValue, Value, time / Time) : Value; }

    float Value = 0;
    float Time = 0;
    float PassValue = 0;
};

enum class NitroButtonEffectState { None, UseNitro, ReceiveNitro, HideNitro, InterruptNitro };

/// A plainer light for the nitro button: one ramp of `_Slider` each for using, receiving and stopping.
class NitroButtonTiming : public BaseCarEffect {
public:
    DESCRIBED(NitroButtonTiming);

    /// Makes each ramp start where the one before it ends.
    void LoadValueTiming();
    /// The first ramp.
    void Play() { Run(0, _state); }
    void ResetValue();
    void SetEffectImage(bool value) { _image->SetEnabled(value); }
    void SetColorImage(float value) { _image->SetAlpha(value); }

private:
    void WhenEnabled() override;
    void Listen(CarEvents& car) override;
    void LateInFrame() override;
    void PlayNitro() { Run(0, NitroButtonEffectState::UseNitro); }
    void ReceivedNitro();
    void StopUseNitro() { Run(2, NitroButtonEffectState::HideNitro); }
    void InterruptNitro();
    void Run(int index, NitroButtonEffectState state);

    Weak<Image> _image;
    std::vector<IntroTiming> _introTimings;
    NitroButtonEffectState _state{};
    bool _isStart = false;
    float _time = 0;
    int _index = 0;
};

/// Sweeps the `_Slider` of an image's material from 0 to 1, where it rests.
class ButtonUIEffect : public Component {
public:
    DESCRIBED(ButtonUIEffect);

    void RunEffect();

private:
    void WhenCreated() override { SetSlider(1); }
    void SetSlider(float value);

    Weak<Image> _image;
    float _time = 0.5f;
};

}  // namespace race
