#pragma once

#include "race/effects/base_car_effect.h"
#include "race/items/gadgets/shield.h"
#include "race/items/visuals/shield_effects.h"
#include "race/layer.h"
#include "race/vehicle/car_events.h"

namespace race {

/// Shows the same bubble from the car's own shield events, at half the pace.
class ShieldEffect : public BaseCarEffect {
public:
    DESCRIBED(ShieldEffect);

    void ActiveShield(Weak<ShieldAttachment> attachment);
    void DestroyShield();

private:
    void WhenStarted() override;
    void Listen(CarEvents& car) override;

    Weak<CarShieldEffect> _shieldObj;
};

}  // namespace race
