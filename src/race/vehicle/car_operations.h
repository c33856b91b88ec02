#pragma once

#include "race/track/race_coordinate.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

/// What several features do to a car.
namespace BaseCarControllerExtensions {

/// Turns the car half way back to the track's direction, and shoves it towards the centre line at that many m/s.
void HandleHitObstacle(Weak<BaseCarController> vehicle, float forceBias);
/// Turns the car fully back to the track's direction, and changes its velocity by `force`.
void HandleHitObstacle(Weak<BaseCarController> vehicle, Vector3 force);
/// Attaches the catalogue's flicker and slip.
void Flicker(Weak<BaseCarController> controller);
void PlayImpactEffect(Weak<BaseCarController> vehicle, bool pushToRight);

/// Puts the car down at rest.
void Respawn(Weak<BaseCarController> controller, DirectionalPoint spawnPoint);
/// On the centre line, where it is.
void Respawn(Weak<BaseCarController> controller);

/// So far ahead on the track, at the car's own offset within the limits.
DirectionalPoint GetPointOnPath(Weak<BaseCarController> controller, float distance, float clampMin, float clampMax);
/// How far to the car's right it must head to reach the lane at `offset` a little way ahead, from -1 to 1.
float SteerTowardsLane(Weak<BaseCarController> controller, float offset);

/// 0 when it has none for that item.
float GetSpecialStat(Weak<BaseCarController> controller, Ability::Identity id);

/// Whether the word is in the name of its model, which it has once it is built.
bool IsModelNamed(Weak<BaseCarController> controller, std::string_view word);
/// What is made for a car of the usual size has to fit these too.
bool IsMonsterTruck(Weak<BaseCarController> controller);
/// A monster truck's size in multiples of `usual`. Other cars have the usual one.
Vector3 SizeOfMonsterTruck(Weak<BaseCarController> controller, Vector3 usual);

template <class T>
Weak<T> FindSubComponent(Weak<BaseCarController> controller) {
    return controller->SubComponents.Find(&Weak<Component>::Is<T>).template As<T>();
}
/// The same, and logs an error when there is none.
template <class T>
Weak<T> TryGetSubComponent(Weak<BaseCarController> controller) {
    const auto found = FindSubComponent<T>(controller);
    if (!found) Log::Error("Can't find sub component typeof {}", TypeName<T>());
    return found;
}

}  // namespace BaseCarControllerExtensions

/// Something that stands at a place along the track.
class IRaceEntity {
public:
    virtual bool Active() const = 0;
    virtual void SetActive(bool active) = 0;
    virtual RaceCoordinate Coordinate() const = 0;
    virtual void SetCoordinate(RaceCoordinate coordinate) = 0;

    /// Measures the coordinate of a component that is a race entity from its position.
    static void Setup(Weak<Component> entity);

protected:
    ~IRaceEntity() = default;
};

}  // namespace race
