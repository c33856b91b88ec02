#pragma once

#include <vector>

#include "engine/math/color.h"
#include "engine/render/renderer.h"
#include "race/effects/base_car_effect.h"
#include "race/layer.h"

namespace race {

/// Lights the tail lights while the car brakes or waits at the start, and raises its brake events. A tail light is any
/// renderer of the car with "Light" in its object's name.
class BrakeEffect : public BaseCarEffect {
public:
    DESCRIBED(BrakeEffect);

    bool IsBraking() const;

private:
    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override;
    void SetLit(bool isLit);

    Color _backLightTurnOnColor;
    Color _backLightTurnOffColor;
    std::vector<Weak<Renderer>> _tailLights;
    bool _isBraking = false;
    bool _endIdle = false;
};

}  // namespace race
