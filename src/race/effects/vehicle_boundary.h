#pragma once

#include "common/loops/game_loop.h"
#include "engine/math/color.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

class BoundaryRenderer;
class RaceBoundary;

/// An invisible piece of wall, which faces the road from either side.
class BoundaryCollider : public Component {
public:
    DESCRIBED(BoundaryCollider);

    void SetPositionAndRotation(Vector3 position, Quaternion rotation, bool isRight);

private:
    Weak<Transform> _collider;
};

/// Sets the car's `HittingBorder`, and keeps a warning wall beside it while it is near the track's boundary.
class VehicleBoundary : public Component, public INode {
public:
    DESCRIBED(VehicleBoundary);

    void Process(float dt) override;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void TakeWall();
    void PlaceWall(bool isRight);
    void ReturnWall();

    Weak<BaseCarController> _controller;
    float _halfVehicleWidth = 1.25f;
    float _boundaryOffset = 12;
    Vector2 _warningDistanceRange{-2, 0};  ///< How far the car's side is beyond the boundary: from warning to hitting.
    Color _warningColor;
    Color _hittingColor;
    Weak<BoundaryRenderer> _rendererPrefab;
    Weak<BoundaryCollider> _colliderPrefab;

    Weak<RaceBoundary> _boundary;
    Weak<BoundaryRenderer> _renderer;
    Weak<BoundaryCollider> _collider;
};

}  // namespace race
