/*
 * Each frame, hands the rigid body, its sideways drag and the frame's time to GripSideways.
 */
#include "spare/race/vehicle/body/physic_vehicle.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/vehicle/body/physic_body.h"

namespace race {

DESCRIBE(PhysicVehicle, FIELD(_rb), FIELD(_sidewaysDrag));

void PhysicVehicle::EachFrame() {
    GripSideways(*_rb, _sidewaysDrag, Time::Delta());
}

}  // namespace race
