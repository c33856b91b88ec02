#pragma once

#include <vector>

#include "engine/core/tracked.h"
#include "engine/effects/particle_system.h"
#include "engine/math/color.h"
#include "engine/render/material.h"
#include "engine/tasks/routine.h"
#include "race/basics/ability.h"
#include "race/effects/base_car_effect.h"
#include "race/layer.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/car_events.h"

namespace race {

/// Makes a burst that was made for the reference car fit this one.
Vector3 SizeAgainstReferenceCar(BaseCarController& car);

struct ItemEatColor {
    DESCRIBED(ItemEatColor);

    Ability::Identity itemType{};
    Color color;
};

/// A burst around the car when it takes an item box, and a moment later a flash of its paint.
class CollectItemEffector : public BaseCarEffect {
public:
    DESCRIBED(CollectItemEffector);

    void ActiveEatAbilityEffect() { StartRoutine(Flash(_color)); }
    /// In that item's colour, if it has one.
    void ActiveEatItemEffect(Ability::Identity item);

    Event<float, Color> OnFlashCarColor;  ///< For so many seconds.

private:
    void WhenCreated() override;
    void Listen(CarEvents& car) override;
    void HandleGivenItem(Shared<Ability>) { ActiveEatAbilityEffect(); }
    Routine Flash(Color color);

    Weak<ParticleSystem> _eatItemParticleSystem;
    Color _color;
    float _duration = 0.5f;
    float _delay = 0.3f;
    std::vector<ItemEatColor> itemEatColors;
};

/// A small or a big burst when the car collects nitro, and a band of colour that sweeps over its paint.
class NitroCollectEffect : public BaseCarEffect {
public:
    DESCRIBED(NitroCollectEffect);

    void ActiveNitroCollectEffect(float amount);
    /// The band alone.
    void Sweep(float duration, Color color);

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void Listen(CarEvents& car) override { On(car.OnPlayCollectNitro, &NitroCollectEffect::ActiveNitroCollectEffect); }
    void PlaceBand(float share);

    Weak<ParticleSystem> _nitroCollectParticleBlue;
    Weak<ParticleSystem> _nitroCollectParticleOrange;
    float _duration = 1;
    // Between these amounts the band goes from the first colour to the second.
    float _minNitroAmount = 30;
    float _maxNitroAmount = 70;
    Color _nitroColor1;
    Color _nitroColor2;
    Weak<Material> _bodyMaterial;
};

/// Sparkles when the car takes a clock or passes a time gate.
class TimeAttackModeItemEffects : public BaseCarEffect {
public:
    DESCRIBED(TimeAttackModeItemEffects);

private:
    void Listen(CarEvents& car) override;
    void OnPassesACheckPoint(int) { timeGateEffect->Play(); }

    Weak<ParticleSystem> timeGateEffect;
    Weak<ParticleSystem> clockItemEffect;
};

}  // namespace race
