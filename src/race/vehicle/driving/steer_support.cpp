/*
 * Gives two driving aids. `SteerSupport` shifts the body sideways towards the target lane without
 * touching the steering, while `VehicleSteerSupport` works through two modifiers that it keeps on
 * the car while enabled, changing only their values at each tick.
 */
#include "race/vehicle/driving/steer_support.h"

#include "common/math/math_kit.h"
#include "engine/core/describe.h"
#include "race/track/race_path_extension.h"
#include "race/vehicle/driving/control_attachments.h"
#include "race/vehicle/driving/virtual_auto_drive.h"

namespace race {

DESCRIBE(SteerSupport, FIELD(_controller), FIELD(_autoDrive), FIELD(_strength));
DESCRIBE(VehicleSteerSupport, FIELD(_controller), FIELD(SampleDistance), FIELD(AngleRange), FIELD(SteerSupportRange),
         FIELD(MaxSpeed));

void SteerSupport::Tick(float dt) {
    auto& car = *_controller;
    // Outside the race it would drag cars off their start slots and park points.
    if (car.CurrentState != RacerState::Race || !car.Machine->OnGround || car.CantSteer().FinalStat()) return;
    if (!car.IsAutoDrive && !car.playerLaneControl) return;

    // The check above ensures that there is a lane control whenever the auto-drive is off.
    const float target = car.IsAutoDrive ? _autoDrive->TargetOffset() : car.playerLaneControl->TargetOffset();
    // With a target of 3, an offset of 1, a strength of 0.5 and a tick of 0.02 s, the car slides
    // 0.02 m.
    car.Rb()->Translate(car.Projector().Right() * ((target - car.Offset()) * dt * _strength.Value()));
}

void VehicleSteerSupport::TickUpdate(float) {
    const auto& car = *_controller;
    if (!RacePathExtension::IsValid(car.Path()) || car.CurrentState != RacerState::Race) return;

    const Vector3 ahead = car.Path()->GetPointAtDistance(car.DistanceOnPath() + SampleDistance);
    // On a straight the point ahead lies along the tangent and the angle is near 0; it grows as
    // the track bends.
    const float angle = Angle(ahead - car.Projector().Position, car.Projector().Tangent);
    _steerSupport->Value = MathKit::RemapClamp(angle, AngleRange, SteerSupportRange);
    // The brake is all or nothing, and needs both an angle above the lower bound and a speed above
    // the limit.
    _brake->Value = angle > AngleRange.x && car.ForwardSpeed() > MaxSpeed ? 1 : 0;
}

void VehicleSteerSupport::WhenEnabled() {
    _controller->SteerWeight().AddModify(_steerSupport);
    _controller->Machine->Brake.AddModify(_brake);
    GameCore::Add(this);
}

void VehicleSteerSupport::WhenDisabled() {
    GameCore::Remove(this);
    if (!_controller) return;

    _controller->SteerWeight().RemoveModify(_steerSupport);
    _controller->Machine->Brake.RemoveModify(_brake);
}

}  // namespace race
