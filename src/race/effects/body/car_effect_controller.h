#pragma once

#include "engine/effects/particle_system.h"
#include "engine/scene/scene_object.h"
#include "race/effects/base_car_effect.h"
#include "race/effects/combat/status_looks.h"
#include "race/effects/speed/jet_engines.h"
#include "race/effects/speed/speed_light_trail.h"
#include "race/layer.h"
#include "race/vehicle/car_events.h"

namespace race {

/// Turns a car's events into sparks, light trails and the storm's crackle.
class CarEffectController : public BaseCarEffect {
public:
    DESCRIBED(CarEffectController);

    /// The model's builder calls it with the jets that it has mounted.
    void InjectJetEngine(List<Weak<SceneObject>> jets);
    void PlayAffectedByStormEffect(bool isEnable, int level);
    // A trail stays on while any source holds it.
    void HandleNitroEffect(bool enable) { Hold(*_nitroEffect, _nitroEffectCount, enable); }
    void HandleBoosterEffect(bool enable) { Hold(*_boosterEffect, _boosterEffectCount, enable); }

private:
    static void Hold(SpeedLightTrail& trail, int& count, bool enable);
    void Listen(CarEvents& car) override;

    Weak<ParticleSystem> QuickCollideEffectLeft, QuickCollideEffectRight;
    Weak<ParticleSystem> ImpactEffectLeft, ImpactEffectRight;
    Weak<LightningSilentEffect> electricEffect;
    Weak<SpeedLightTrail> _nitroEffect;
    Weak<SpeedLightTrail> _boosterEffect;
    Weak<JetFrameEffect> _jetFrameEffect;
    int _nitroEffectCount = 0;
    int _boosterEffectCount = 0;
};

}  // namespace race
