#pragma once

#include "engine/math/vector.h"

namespace engine {

/// A box along the axes.
struct Bounds {
    Vector3 Center;
    Vector3 Size;

    static Bounds FromMinMax(Vector3 min, Vector3 max) { return {(min + max) * 0.5f, max - min}; }

    /// Half the size.
    Vector3 Extents() const { return Size * 0.5f; }
    Vector3 Min() const { return Center - Extents(); }
    Vector3 Max() const { return Center + Extents(); }

    /// The surface counts as inside, for both.
    bool Contains(Vector3 point) const { return Intersects({point, {}}); }
    bool Intersects(const Bounds& other) const;
    /// The point itself when it is inside.
    Vector3 ClosestPoint(Vector3 point) const;

    /// Grows to hold it.
    void Encapsulate(Vector3 point) { Encapsulate(Bounds{point, {}}); }
    void Encapsulate(const Bounds& other);
    /// The smallest box around this one after a transformation.
    Bounds Transformed(const Matrix4& matrix) const;

    bool operator==(const Bounds&) const = default;
};

/// `[center, size]`
void ReadContent(const Node& node, Bounds& value);

}  // namespace engine
