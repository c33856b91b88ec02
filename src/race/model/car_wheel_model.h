#pragma once

#include <vector>

#include "common/loops/game_loop.h"
#include "engine/scene/transform.h"
#include "race/layer.h"

namespace race {

class BaseCarController;
class BaseCarMachine;
class VehicleModelController;

/// Spins the children of a wheel with the car's speed, every second frame. It only works on an object with "Mesh" in
/// its name.
class CarWheelModel : public Component, public INode {
public:
    DESCRIBED(CarWheelModel);

    void Link(Weak<BaseCarMachine> machine) { _machine = machine; }
    /// The wheel also stops when that car begins its last drift.
    void LinkCar(Weak<BaseCarController> vehicle);
    void Disable() { SetEnabled(false); }

    void Process(float dt) override;

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;

    float _radius = 0.38f;
    float _rotateParam = 1;
    std::vector<Weak<SceneObject>> _children;
    Weak<BaseCarMachine> _machine;
    Weak<BaseCarController> _carController;
};

}  // namespace race
