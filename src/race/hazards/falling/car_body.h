#pragma once

#include "engine/physics/collider.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

/// The car whose hull this is; absent for any other collider, also for the car's others.
inline Weak<BaseCarController> CarOfBody(Weak<Collider> collider) {
    const auto object = collider->GetObject();
    return object->Tag() == "CarBody" ? object->Root()->Find<BaseCarController>() : nullptr;
}

}  // namespace race
