#pragma once

#include "engine/core/described.h"

namespace data {

/// Two floats held by value. Most records use it as a range from `x` to `y`.
struct Vector2D {
    DESCRIBED(Vector2D);

    /// The point of the range for a roll: `x` at 0, `y` at 1. The roll is not clamped.
    float At(float roll) const { return x + (y - x) * roll; }
    bool operator==(const Vector2D&) const = default;

    float x{};
    float y{};
};

/// A position or rotation held by value.
struct Vector3D {
    DESCRIBED(Vector3D);

    bool operator==(const Vector3D&) const = default;

    float x{};
    float y{};
    float z{};
};

}  // namespace data
