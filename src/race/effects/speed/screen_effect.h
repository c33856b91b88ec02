#pragma once

#include <vector>

#include "engine/effects/particle_system.h"
#include "engine/tasks/routine.h"
#include "race/effects/base_car_effect.h"
#include "race/layer.h"
#include "race/vehicle/car_events.h"

namespace race {

/// Particles before the camera for what happens to the player's car: speed lines while anything asks for them, star
/// fields for a blink, a rainbow for invisibility. The finish ends them all.
class ScreenEffect : public BaseCarEffect {
public:
    DESCRIBED(ScreenEffect);

    void PlaySpeedLine(Weak<Object> key);
    void StopSpeedLine(Weak<Object> key);
    void DisableEffectAll();

private:
    void WhenStarted() override { StartRoutine(CachePlayer()); }
    void Listen(CarEvents& car) override;
    Routine CachePlayer();

    void PlayStarFieldBlue(Weak<Object>) { _starFieldBlue->Play(); }
    void PlayStarFieldPurple(Weak<Object>) { _startFieldPurple->Play(); }
    void PlayStarFieldYellow(Weak<Object>) { _startFieldYellow->Play(); }
    void HandleInvisibleEffect(bool enable);

    Weak<ParticleSystem> _starFieldBlue, _startFieldPurple, _startFieldYellow, _rainBow, _speedLine;
    std::vector<Weak<Object>> _speedLineRequests;
};

}  // namespace race
