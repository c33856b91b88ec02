#pragma once

#include "engine/physics/collider.h"
#include "race/vehicle/car_controller.h"

namespace race {

/// Hands the contacts of a trigger that has a body of its own to the car.
class TriggerPasser : public Component {
public:
    DESCRIBED(TriggerPasser);

    void WhenTriggerEntered(Weak<Collider> other) override { _controller->WhenTriggerEntered(other); }

private:
    Weak<CarController> _controller;
};

}  // namespace race
