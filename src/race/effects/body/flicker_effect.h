#pragma once

#include <vector>

#include "engine/render/renderer.h"
#include "race/effects/base_car_effect.h"

namespace race {

/// Blinks the car's body and wheels while a hit lets others pass through it.
class FlickerEffect : public BaseCarEffect {
public:
    DESCRIBED(FlickerEffect);

private:
    void Listen(CarEvents& car) override { On(car.OnPlayFlickerEffect, &FlickerEffect::Play); }
    void EachFrame() override;
    void WhenDisabled() override;
    /// One that would last longer goes on.
    void Play(float seconds) { _secondsLeft = std::max(_secondsLeft, seconds); }
    void Hide();
    void Show();

    float _period = 0.2f;
    float _hiddenSeconds = 0.06f;  ///< How long it is hidden in each period.

    float _secondsLeft = 0;
    std::vector<Weak<Renderer>> _hidden;
};

}  // namespace race
