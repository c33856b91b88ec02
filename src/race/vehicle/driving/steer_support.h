#pragma once

#include "common/variables/float_reference.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

class VirtualAutoDrive;

/// Slides a racing car towards the lane that its auto-drive or lane control aims for. Its body ticks it.
class SteerSupport : public Component {
public:
    DESCRIBED(SteerSupport);

    void Tick(float dt);

private:
    Weak<BaseCarController> _controller;
    Weak<VirtualAutoDrive> _autoDrive;
    VariableReference<float> _strength;  ///< The share of the gap that it closes in a second.
};

/// Looks ahead along the track: in a bend it sharpens the steering, and brakes a car that is too fast.
class VehicleSteerSupport : public Component, public ICore {
public:
    DESCRIBED(VehicleSteerSupport);

    void TickUpdate(float dt) override;

    float SampleDistance = 10;        ///< Metres ahead of the car, from 0.
    Vector2 AngleRange{3, 5};         ///< Degrees off the tangent at the sample...
    Vector2 SteerSupportRange{1, 2};  ///< ...and the steering weights that they give.
    float MaxSpeed = 40;              ///< In m/s: a quicker car is braked in a bend.

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    Weak<BaseCarController> _controller;
    FloatModifier _steerSupport{"steer-support", FloatStatModify::Multiply, 1};
    FloatModifier _brake{"steer-speed-reduce", FloatStatModify::ClampMin, 0};
};

}  // namespace race
