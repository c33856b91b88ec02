#pragma once

#include "common/layer.h"
#include "engine/core/described.h"
#include "engine/math/rotation.h"

namespace common {

/// A point of a path, with the way that the path runs there and the way that is up.
struct DirectionalPoint {
    DESCRIBED(DirectionalPoint);

    Vector3 Forward() const { return Tangent; }
    Vector3 Up() const { return Normal; }
    Vector3 Right() const { return Cross(Normal, Tangent); }
    Quaternion Rotation() const { return LookRotation(Tangent, Normal); }
    /// Facing against the path.
    Quaternion RotationO() const { return LookRotation(-Tangent, Normal); }

    Vector3 Position{};
    Vector3 Tangent{};
    Vector3 Normal{};
};

}  // namespace common
