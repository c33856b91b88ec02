#pragma once

#include <cstdint>
#include <vector>

#include "engine/physics/collider.h"
#include "race/bots/lanes/lane_object.h"
#include "race/track/race_path.h"

namespace race {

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
