/*
 * Decides what a rocket heads for. A search passes over the cars once, dropping those out of sight
 * or not eligible, and weighs distance from the rocket against the master's heading. Obstacles are
 * considered only when no car is left, and an empty target means that nothing was found. The
 * search is not a pure query: choosing the player's car changes that car's state, which later
 * searches read.
 */
#include "race/items/weapons/rocket_target.h"

#include "common/components/game_layers.h"
#include "common/geometry/relative_position.h"
#include "engine/physics/collider.h"
#include "engine/scene/transform.h"
#include "race/blackboard/game_world.h"
#include "race/hazards/collision_reactor.h"
#include "race/vehicle/base_car_controller.h"

namespace race {
namespace {

// Sight here means active, in range and in front; nothing tests whether something stands between.
// The null check comes first because the rest dereferences `thing`.
bool IsInSight(Weak<Transform> rocket, Weak<SceneMember> thing, float maxDistance) {
    return thing && thing->GetObject()->IsActiveSelf() &&
           Distance(rocket->Position(), thing->GetTransform()->Position()) <= maxDistance &&
           QuorUtilGP::IsTargetInFront(rocket, thing->GetTransform());
}

// The alert flag bars only the player's car, so several rockets may pick the same rival.
bool CanBeTargeted(const BaseCarController& car) {
    return car.PhysicCollider->GetObject()->Layer() != GameLayers::Invulnerable &&
           car.CurrentState != RacerState::Finish && !car.IsDestroyedByRocket() &&
           !(car.IsPlayerCar && car.IsShowingRocketAlert);
}

Weak<BaseCarController> FindCarTarget(const List<Weak<BaseCarController>>& cars, Weak<Transform> rocket,
                                      Weak<BaseCarController> master, float maxDistance, float maxAngle) {
    const auto cone = master->GetTransform();
    // The cosine falls as the angle grows, so "at least" means "within". For 45 degrees the limit
    // is about 0.71: a car 30 degrees off gives 0.87 and passes, one 60 degrees off gives 0.5 and
    // fails. The angle is measured from the master, the distance from the rocket.
    const float leastCosine = std::cos(glm::radians(maxAngle));
    Weak<BaseCarController> closest;
    Weak<BaseCarController> chosen;
    float closestDistance = Math::Infinity;
    for (const auto& car : cars) {
        if (car == master || !IsInSight(rocket, car, maxDistance) || !CanBeTargeted(*car)) continue;

        const Vector3 position = car->GetTransform()->Position();
        if (const float distance = Distance(rocket->Position(), position); distance < closestDistance) {
            closest = car;
            closestDistance = distance;
        }
        // List order counts. Take A at 50 outside the angle, B at 80 inside it, then C at 30
        // outside: B sets `chosen` to A, C changes only `closest`, and A is returned.
        if (Dot(Normalized(position - cone->Position()), cone->Forward()) >= leastCosine) chosen = closest;
    }
    return chosen ? chosen : closest;
}

}  // namespace

RocketTarget::RocketTarget(Weak<BaseCarController> car, Weak<Transform> secondTarget, bool isNotTargetCar)
    : Car(car),
      Trans(car->PhysicCollider ? car->PhysicCollider->GetTransform() : car->GetTransform()),
      IsNotTargetCar(isNotTargetCar),
      SecondTarget(secondTarget) {}

RocketTarget::RocketTarget(Weak<DynamicCollisionReactor> obstacle)
    : Obstacle(obstacle), Trans(obstacle->GetTransform()) {}

}  // namespace race

namespace common::QuorUtilGP {

race::RocketTarget FindRocketTarget(const List<Weak<race::BaseCarController>>& allCars,
                                    const List<Weak<race::DynamicCollisionReactor>>& allDynamicObstacles,
                                    Weak<Transform> rocketTrans, Weak<race::BaseCarController> master,
                                    float maxDistance, float maxAngle) {
    if (const auto car = race::FindCarTarget(allCars, rocketTrans, master, maxDistance, maxAngle)) {
        if (car->IsPlayerCar) car->IsShowingRocketAlert = true;
        return race::RocketTarget(car);
    }
    // The first match in list order wins, even if a later one is nearer, and `maxAngle` plays no
    // part.
    const auto obstacle =
        allDynamicObstacles.Find([&](const auto& other) { return race::IsInSight(rocketTrans, other, maxDistance); });
    return obstacle ? race::RocketTarget(obstacle) : race::RocketTarget();
}

race::RocketTarget FindRocketTargetGeneral(Weak<Transform> host, Weak<race::BaseCarController> myCar, float maxDistance,
                                           float maxAngle) {
    namespace World = race::GameWorldBlackboard;
    return FindRocketTarget(World::GetStoredVehicleList(), World::GetDynamicObstacles(), host, myCar, maxDistance,
                            maxAngle);
}

}  // namespace common::QuorUtilGP
