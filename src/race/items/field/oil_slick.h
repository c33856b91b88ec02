#pragma once

#include "race/items/field/field_hazard.h"

namespace engine {
class Rigidbody;
}  // namespace engine

namespace race {

/// A slick on the road. It passes over a car that is skidding already.
class OilPuddle : public FieldHazard, public IVacuumable {
public:
    DESCRIBED(OilPuddle);

    OilPuddle() : FieldHazard(MultiplayerInteractType::Oil, &CarEvents::OnOilInteractCar) {}

    void Interact(Weak<BaseCarController> vehicle) override;
    void Vacuum(Weak<Transform> suckingPoint) override;
    Ability::Identity ID() const override { return Ability::Identity::Oil; }

private:
    void WhenCreated() override;
    void Begin() override;
    void Tick(float dt) override;

    float _duration = 10;  ///< Without the owner's tuning.
    float _lifeTime = 0;
    float _radiusOriginal = 0;
};

/// Pours a slick under the car's outlet.
class OilSpawner : public ActionAttachment, public IPositiveAttachment, public IAttackAttachment {
public:
    DESCRIBED(OilSpawner);

private:
    void Act() override;

    Weak<OilPuddle> _oilPuddle;  ///< Unless the item's level has its own.
};

}  // namespace race
