#pragma once

#include <cstddef>

#include "engine/core/described.h"
#include "engine/core/shared.h"
#include "engine/math/vector.h"
#include "race/layer.h"

namespace race {

class RacePath;

/// A position measured from the closest point of the path.
struct RaceCoordinate {
    DESCRIBED(RaceCoordinate);

    RaceCoordinate() = default;
    RaceCoordinate(float distance, float offset, float height) : Offset(offset), Height(height), Distance(distance) {}
    /// Searches the whole path.
    RaceCoordinate(Vector3 position, const RacePath& path);
    /// (1, 1, 1) without a usable path.
    RaceCoordinate(Vector3 position, const Shared<RacePath>& path);

    /// Forgives rounding.
    bool operator==(const RaceCoordinate& other) const;
    std::size_t GetHashCode() const;

    float Offset = 0;  ///< Positive to the right.
    float Height = 0;
    float Distance = 0;
};

/// A position in path space, without height.
struct LanePoint {
    float Distance = 0;
    float Offset = 0;
};

/// A box in path space: x runs along the path and y across it. Setting a side moves the box and keeps its size.
struct LaneBounds {
    DESCRIBED(LaneBounds);

    float Distance() const { return Position.x; }
    float Offset() const { return Position.y; }
    float DistanceExtent() const { return Extents.x; }
    float OffsetExtent() const { return Extents.y; }
    float MinDistance() const { return Position.x - Extents.x; }
    float MaxDistance() const { return Position.x + Extents.x; }
    float MinOffset() const { return Position.y - Extents.y; }
    float MaxOffset() const { return Position.y + Extents.y; }

    void SetDistance(float value) { Position.x = value; }
    void SetOffset(float value) { Position.y = value; }
    void SetDistanceExtent(float value) { Extents.x = value; }
    void SetOffsetExtent(float value) { Extents.y = value; }
    void SetMinDistance(float value) { Position.x = value + Extents.x; }
    void SetMaxDistance(float value) { Position.x = value - Extents.x; }
    void SetMinOffset(float value) { Position.y = value + Extents.y; }
    void SetMaxOffset(float value) { Position.y = value - Extents.y; }

    Vector2 Position;  ///< The centre.
    Vector2 Extents;   ///< Half the size.
};

}  // namespace race
