#pragma once

#include "common/loops/game_loop.h"
#include "engine/physics/collider.h"
#include "race/basics/ability.h"
#include "race/bots/lanes/lane_object.h"
#include "race/track/race_path.h"
#include "race/track/travelling_obstacle.h"

namespace race {

/// Shows the bots its object's collider while it is enabled. One that moves is measured on one frame in five. Put one
/// of the kinds below on whatever the bots should drive around.
class ObstacleBounds : public LaneObject, public INode {
public:
    DESCRIBED(ObstacleBounds);

    void Process(float dt) override;
    /// Finds the rectangle's centre. `isGlobal` asks for a search of the whole path.
    virtual void UpdateBound(bool isGlobal);

    Weak<engine::Collider> Collider;  ///< The object's own when it is not set.
    Vector2 Offsets;                  ///< From the object's pivot to the collider's centre, along and across the path.
    /// Metres added to each side of a measured collider. The bots' own margin is only half a car, so with none they
    /// may graze it.
    float Clearance = 0;

protected:
    static constexpr int RefreshFrames = 5;

    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;

    /// Whether a moving obstacle is measured in this frame.
    bool IsDue() const;
    void PlaceAt(const RacePath& path, RacePath::TimeOnPathData place);
    /// From a box or a sphere; other colliders leave the extents as they are.
    void SetBoundExtents();
    void CalulateBoxBound(const BoxCollider& col, const DirectionalPoint& projector);

    DirectionalPoint _projector;  ///< The point of the path beside the object.
    bool _ignoresScenery = true;

private:
    int frameUpdate = 0;
    Vector3 _placedPosition = Vector3(Math::Infinity);  ///< Where the object was when `_place` was searched for.
    RacePath::TimeOnPathData _place;
};

/// A standing box, measured each time that it is enabled.
class ObstacleBoxBounds : public ObstacleBounds {
public:
    DESCRIBED(ObstacleBoxBounds);

private:
    void WhenEnabled() override;
};

/// A sphere, standing or moving.
class ObstacleSphereBounds : public ObstacleBounds {
public:
    DESCRIBED(ObstacleSphereBounds);

    void Process(float dt) override;

private:
    void WhenEnabled() override;
};

/// An obstacle vehicle or a traffic car, which needs no search: the `ITravellingObstacle` on or above it knows where it
/// is. Without an enabled one it stands still.
class CarObstacleBounds : public ObstacleBounds {
public:
    DESCRIBED(CarObstacleBounds);

    CarObstacleBounds() { _ignoresScenery = false; }

    void Process(float dt) override;
    void UpdateBound(bool isGlobal) override;
    void StaticBounds();

private:
    void WhenEnabled() override;

    Weak<ITravellingObstacle> _controller;
    Vector3 _previusPosition;
};

/// A hazard that moves mostly across the road, and so is searched for only close to where it was.
class DynamicObstacleBounds : public ObstacleBounds {
public:
    DESCRIBED(DynamicObstacleBounds);

    DynamicObstacleBounds() { _ignoresScenery = false; }

    void Process(float dt) override;
    void UpdateBound(bool isGlobal) override;

private:
    void WhenEnabled() override;

    float _distanceOnPath = 0;
    Vector3 _previusPosition;
};

/// A dropped spike, slick or storm. Whoever drops it writes its distance to the world's blackboard before enabling it.
/// Until it has had a second to spread, it has the extents that content gave it.
class ItemBounds : public ObstacleBounds {
public:
    DESCRIBED(ItemBounds);

    void Process(float dt) override;
    void UpdateBound(bool isGlobal) override;
    void SetupData();

    Ability::Identity AbilityIdentity = Ability::Identity::None;

private:
    void WhenEnabled() override;

    float _distanceOnPath = 0;
    float _age = 0;
};

}  // namespace race
