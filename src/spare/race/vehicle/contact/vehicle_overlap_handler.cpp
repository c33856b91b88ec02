/*
 * On each HandleStay, shifts the other car's body along its own x axis, by 0.4 m at a force of 20
 * and a frame of 0.02 s.
 */
#include "spare/race/vehicle/contact/vehicle_overlap_handler.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(VehicleOverlapHandler, FIELD(_body), FIELD(_force));

void VehicleOverlapHandler::HandleStay(Weak<BaseCarController> vehicle) {
    const auto other = vehicle->Rb();
    // An x of exactly 0 counts as -1, so the car still moves.
    const float side = _body->InverseTransformPoint(other->Position()).x > 0 ? 1 : -1;
    other->Translate(other->TransformVector({side * _force * Time::Delta(), 0, 0}));
    Log::Info("Overlap {}", vehicle->Name());
}

}  // namespace race
