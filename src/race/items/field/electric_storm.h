#pragma once

#include "race/items/field/field_hazard.h"

namespace engine {
class ParticleSystem;
class Renderer;
class Rigidbody;
}  // namespace engine

namespace race {

struct ElectricStormAttributesVS;

/// A dome on the road. It is harmless while it grows.
class ElectricStormController : public FieldHazard, public IVacuumable {
public:
    DESCRIBED(ElectricStormController);

    ElectricStormController()
        : FieldHazard(MultiplayerInteractType::ElectricStorm, &CarEvents::OnElectricStormInteractCar) {}

    void MultiplayerInteract(Weak<BaseCarController> vehicle) override;
    void Vacuum(Weak<Transform> suckingPoint) override;
    Ability::Identity ID() const override { return Ability::Identity::Storm; }

private:
    void Begin() override;
    void Tick(float dt) override;
    void Dress(const ElectricStormAttributesVS& look);
    Routine DriftTo(Weak<Transform> suckingPoint);

    float _lifeTime = 12;
    float _expandDuration = 0.25f;
    float _scaleByLevel = 2.5f;
    Weak<Renderer> _stormRendere;
    Weak<Renderer> _rimRenderer;
    Weak<ParticleSystem> _haloParticleSystem;
    std::vector<Weak<ParticleSystem>> _electricSparks;
    Weak<ParticleSystem> _centerMagnet;
    bool _activated = false;
};

/// Puts a dome on the road under the car.
class ElectricStormSpawner : public ActionAttachment, public IPositiveAttachment, public IAttackAttachment {
public:
    DESCRIBED(ElectricStormSpawner);

private:
    void Act() override;

    Weak<ElectricStormController> _stormController;
};

}  // namespace race
