#pragma once

#include <cstdint>
#include <vector>

#include "engine/physics/collider.h"
#include "race/bots/lanes/lane_object.h"

namespace race {

// Aids for laying out a track. The bots see none of these.

/// Keeps the rectangle of a shape up to date as its object is moved.
class LaneObstacle : public LaneObject {
public:
    DESCRIBED(LaneObstacle);

    enum class Type { BorderPoint, Sphere };

    void Init(const RacePath& path) override;
    /// Takes the shape of the object's first collider.
    void MatchWithCollider();
    void Preview();

private:
    void EachFrame() override;

    Type _type = Type::BorderPoint;
    std::vector<Vector3> _borderPoints;  ///< Local, as is the centre.
    Vector3 _center;
    float _radius = 0;
    std::uint32_t _poseVersion = 0;
};
DESCRIBED_ENUM(LaneObstacle::Type);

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

/// Holds a rectangle to look at.
class ObstacleInfoPreview : public Component {
public:
    DESCRIBED(ObstacleInfoPreview);

    Shared<RacePath> Path;
    Weak<BoxCollider> Box;
    LaneBounds Bounds;
};

/// Finds a map's hazards, and gives bounds to those that lack them.
class MapObstacles : public Component {
public:
    DESCRIBED(MapObstacles);

    void GetObstacles();
    void SetupObstacleBounds();

    List<Weak<SceneObject>> Obstacles;
};

}  // namespace race
