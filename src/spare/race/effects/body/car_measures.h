#pragma once

#include <vector>

#include "engine/render/mesh_renderer.h"
#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "race/effects/base_car_effect.h"
#include "race/layer.h"

namespace race {

/// Publishes the scales of a car's shield and of its obstacle collider.
class ScaleMaker : public BaseCarEffect {
public:
    DESCRIBED(ScaleMaker);

private:
    void WhenEnabled() override;

    Vector3 _shieldScale{1, 1, 1};
    Vector3 _obstacleScale{1, 1, 1};
    Weak<Transform> _colliderTrans;  ///< It gets the shield's scale.
};

/// Gives its object the obstacle scale of its car, if that has one.
class ObstacleColliderScale : public BaseCarEffect {
public:
    DESCRIBED(ObstacleColliderScale);

private:
    void WhenStarted() override;
};

/// Publishes the shape from which stolen nitro leaks. Unless it is given one, that is the car's "Collider".
class StealNitroLeakCollider : public BaseCarEffect {
public:
    DESCRIBED(StealNitroLeakCollider);

private:
    void WhenEnabled() override;

    Weak<MeshRenderer> _meshFilter;
};

enum class PredefinePositionType { TailLight, Muffler, Center };
DESCRIBED_ENUM(PredefinePositionType);

struct PredefinePosition {
    DESCRIBED(PredefinePosition);

    PredefinePositionType Type{};
    Weak<engine::Transform> Transform;
};

/// Names points on a car's model.
class CarPositionDefiner : public Component {
public:
    DESCRIBED(CarPositionDefiner);

    std::vector<PredefinePosition> PredefinePositions;
};

}  // namespace race
