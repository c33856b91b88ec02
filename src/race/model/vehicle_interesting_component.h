#pragma once

#include <vector>

#include "engine/animation/animator.h"
#include "engine/render/mesh_renderer.h"
#include "race/model/car_wheel_model.h"

namespace race {

/// On the root of a race model: hands the car what it needs of the model.
class VehicleInterestingComponent : public Component {
public:
    DESCRIBED(VehicleInterestingComponent);

    /// Publishes the shield's shape, makes the animator one of the car's sub-components and links the wheels.
    void Init();

private:
    Weak<Animator> _animator;
    Weak<MeshRenderer> _shieldMeshRenderer;
    std::vector<Weak<CarWheelModel>> _wheelModels;
};

}  // namespace race
