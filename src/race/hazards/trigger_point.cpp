/*
 * Turns lap changes and a car's entry into events for a hazard. The lap watch reports laps and the
 * last passing, while the collider reports cars through Interact; two flags keep the appearing and
 * the acting to one time each.
 */
#include "race/hazards/trigger_point.h"

#include "engine/core/describe.h"
#include "engine/physics/collider.h"
#include "race/vehicle/car_controller.h"

namespace race {

DESCRIBE(TriggerPoint, FIELD(LapActive), FIELD(LapHideBot), FIELD(Parent).Optional(), FIELD(_collider),
         FIELD(OnDisplayObstacle), FIELD(OnInteract), FIELD(OnHideObstacle));

void TriggerPoint::Interact(Weak<BaseCarController> vehicle) {
    // The exchange stands last, so a car of another kind or on too early a lap does not use up the
    // single firing.
    if (!vehicle.Is<CarController>() || vehicle->CurrentLap < LapActive || std::exchange(_isInteracted, true)) return;

    _collider->SetEnabled(false);
    const auto car = vehicle->GetTransform();
    OnInteract.Raise(true, car->InverseTransformPoint(vehicle->Projector().Position), car);
}

void TriggerPoint::Serve(Weak<Transform> hazard, int firstLap, int lastLap) {
    Parent = hazard;
    LapActive = std::max(firstLap, 1);
    // Never before the first lap: laps 3 and 0 give 3 and 3.
    LapHideBot = std::max(lastLap, LapActive);
}

void TriggerPoint::WhenCreated() {
    _collider->SetEnabled(true);
    GetObject()->SetParent(nullptr);
}

void TriggerPoint::WhenEnabled() {
    _laps->Start(this, {.Nearest = 10,
                        .Furthest = 35,
                        .LastLap = [this] { return LapHideBot; },
                        .Hazard = [this] { return Parent; },
                        .OnPassed = [this] { OnHideObstacle.Raise(); },
                        .OnLap = Bind(this, &TriggerPoint::SetLapActive)});
}

void TriggerPoint::SetLapActive(int lap) {
    if (lap >= LapActive && !std::exchange(_isStart, true)) OnDisplayObstacle.Raise();
}

}  // namespace race
