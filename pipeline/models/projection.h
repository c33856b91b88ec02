#pragma once

#include "engine/math/vector.h"
#include "pipeline/models/part_fields.h"

namespace pipeline {

/// A side from which outlines are laid on a surface, and the two axes along which they are written.
struct Projection {
    /// From the key `from`: top, front, back or right.
    static Projection Read(PartFields& part);

    Vector2 operator()(Vector3 point) const { return {Dot(point, First), Dot(point, Second)}; }

    Vector3 Outward, First, Second;
};

}  // namespace pipeline
