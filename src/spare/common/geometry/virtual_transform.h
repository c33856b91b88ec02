#pragma once

#include "common/layer.h"
#include "engine/scene/transform.h"

namespace common {

/// A placement without an object: a position and rotation in the world, and a local scale.
struct VirtualTransform {
    DESCRIBED(VirtualTransform);

    VirtualTransform() = default;
    VirtualTransform(Vector3 position, Quaternion rotation) : Position(position), Rotation(rotation) {}
    explicit VirtualTransform(Weak<Transform> transform)
        : Position(transform->Position()), Rotation(transform->Rotation()), Scale(transform->LocalScale()) {}

    Vector3 Position;
    Quaternion Rotation;
    Vector3 Scale = Vectors::One;
};

namespace Library {

void SetValue(Weak<Transform> main, const VirtualTransform& target);

}  // namespace Library
}  // namespace common
