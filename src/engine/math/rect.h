#pragma once

#include "engine/math/vector.h"

namespace engine {

/// An upright rectangle. y is up, so `x` and `y` are its bottom left corner.
struct Rect {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    static Rect FromMinMax(Vector2 min, Vector2 max) { return {min.x, min.y, max.x - min.x, max.y - min.y}; }

    Vector2 Min() const { return {x, y}; }
    Vector2 Max() const { return {x + width, y + height}; }
    Vector2 Size() const { return {width, height}; }
    Vector2 Center() const { return PointAt({0.5f, 0.5f}); }
    /// (0, 0) gives `Min` and (1, 1) gives `Max`.
    Vector2 PointAt(Vector2 fraction) const { return Min() + Size() * fraction; }
    bool IsEmpty() const { return width <= 0 || height <= 0; }

    /// The top and right edges are outside.
    bool Contains(Vector2 point) const {
        return point.x >= x && point.x < x + width && point.y >= y && point.y < y + height;
    }
    /// Touching is not enough.
    bool Overlaps(const Rect& other) const { return !Intersection(other).IsEmpty(); }
    /// Empty when they do not overlap.
    Rect Intersection(const Rect& other) const;

    bool operator==(const Rect&) const = default;
};

/// `[x, y, width, height]`
void ReadContent(const Node& node, Rect& value);

}  // namespace engine
