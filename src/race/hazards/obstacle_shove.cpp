/*
 * Turns an obstacle's settings into a shove, either with a strength alone or along a direction
 * that turns with the obstacle or its root.
 */
#include "race/hazards/obstacle_shove.h"

#include "engine/scene/transform.h"
#include "race/vehicle/car_operations.h"

namespace race {

void ObstacleShove::Shove(Weak<Transform> obstacle, Weak<BaseCarController> vehicle) const {
    // The defaults give 50 * 0.2 = 10.
    const float strength = _forceBias * _scale;
    if (!_overrideDirection) return BaseCarControllerExtensions::HandleHitObstacle(vehicle, strength);

    const auto frame = _useRootRotation ? obstacle->GetObject()->Root()->GetTransform() : obstacle;
    const Vector3 direction = frame->Rotation() * _pushDirection * Vectors::Forward;
    BaseCarControllerExtensions::HandleHitObstacle(vehicle, direction * strength);
}

}  // namespace race
