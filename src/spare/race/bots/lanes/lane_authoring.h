#pragma once

#include <vector>

#include "engine/physics/collider.h"
#include "race/bots/lanes/lane_object.h"
#include "race/track/race_path.h"

namespace race {

std::vector<Vector3> CornersOf(const BoxCollider& box);

void AddLanePoints(std::vector<LanePoint>& points, const RacePath& path, const Component& owner,
                   const std::vector<Vector3>& localPoints);

// Aids for laying out a track. The bots see none of these.

/// The rectangle that colliders cover. All is 0 when it cannot be measured.
struct ObstacleInfo {
    /// Of the boxes and spheres on and below an object.
    explicit ObstacleInfo(Weak<SceneObject> obstacle);
    ObstacleInfo(const RacePath& path, const BoxCollider& box);

    float DistanceExtent() const { return Extents.x; }
    float OffsetExtent() const { return Extents.y; }

    float Distance = 0;
    float Offset = 0;
    Vector2 Extents;

private:
    void Cover(const RacePath& path, const std::vector<LanePoint>& points);
};

}  // namespace race
