#pragma once

#include "engine/physics/collider.h"
#include "engine/physics/collision.h"
#include "race/items/field/electric_storm.h"

namespace race {

/// A bomb that becomes a dome soon after it meets the road or a car, or else a second after its release.
class ElectricBombController : public Component {
public:
    DESCRIBED(ElectricBombController);

    /// Releases it from the car's holder a moment later.
    void InitExternal(Weak<BaseCarController> car);
    void SetBombActive(bool isActive);
    void WhenCollisionEntered(const Collision& collision) override;

private:
    Routine Release();
    Routine SpawnElectricStorm(float timeBeforeExplosion);

    Weak<Collider> _collider;
    Weak<Rigidbody> _rb;
    Weak<ElectricStormController> _stormController;
    Weak<BaseCarController> _myCar;
};

}  // namespace race
