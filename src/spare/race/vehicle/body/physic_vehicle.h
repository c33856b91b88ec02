#pragma once

#include "race/vehicle/body/virtual_body.h"

namespace race {

/// Gives any rigid body sideways grip.
class PhysicVehicle : public Component {
public:
    DESCRIBED(PhysicVehicle);

private:
    void EachFrame() override;

    Weak<Rigidbody> _rb;
    float _sidewaysDrag = 15;
};

}  // namespace race
