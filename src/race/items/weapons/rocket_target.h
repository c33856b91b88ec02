#pragma once

#include "engine/core/list.h"
#include "engine/scene/component.h"
#include "race/basics/ability.h"

namespace race {

class DynamicCollisionReactor;

/// What a rocket flies at. Without `Trans` it is no target.
struct RocketTarget {
    RocketTarget() = default;
    explicit RocketTarget(Weak<BaseCarController> car, Weak<Transform> secondTarget = {}, bool isNotTargetCar = false);
    explicit RocketTarget(Weak<DynamicCollisionReactor> obstacle);
    RocketTarget(Weak<Transform> target, Weak<Transform> secondTarget, bool isNotTargetCar)
        : Trans(target), IsNotTargetCar(isNotTargetCar), SecondTarget(secondTarget) {}

    void Clear() { *this = {}; }

    Weak<BaseCarController> Car;
    Weak<DynamicCollisionReactor> Obstacle;
    Weak<Transform> Trans;
    bool IsNotTargetCar = false;   ///< The rocket passes through cars.
    Weak<Transform> SecondTarget;  ///< Where it turns when it has reached `Trans`.
};

}  // namespace race

namespace common::QuorUtilGP {

/// A car in range and in front of the rocket: the nearest of those listed up to the last one within `maxAngle` of the
/// master's heading, or the nearest of all when none is within it. Failing that, the first such obstacle. Choosing the
/// player's car sets its `IsShowingRocketAlert`, and later searches pass it by.
race::RocketTarget FindRocketTarget(const List<Weak<race::BaseCarController>>& allCars,
                                    const List<Weak<race::DynamicCollisionReactor>>& allDynamicObstacles,
                                    Weak<Transform> rocketTrans, Weak<race::BaseCarController> master,
                                    float maxDistance, float maxAngle);
/// The same among the race's cars and obstacles.
race::RocketTarget FindRocketTargetGeneral(Weak<Transform> host, Weak<race::BaseCarController> myCar, float maxDistance,
                                           float maxAngle);

}  // namespace common::QuorUtilGP
