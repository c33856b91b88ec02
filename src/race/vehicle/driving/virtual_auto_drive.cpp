/*
 * Drives a car through its machine's controls. During the race it follows a stored lane offset
 * while auto drive is on, and otherwise keeps that offset matched to where the car is. Once the
 * car finishes, it claims a park point, follows the lane until close, aims at the point and leaves
 * the rest to a coroutine that brakes to a halt. That coroutine raises the brake modifier which
 * BeginParking added, so parking has to begin before the slide.
 */
#include "race/vehicle/driving/virtual_auto_drive.h"

#include "common/components/game_layers.h"
#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/scene/scene.h"
#include "race/track/park_points.h"
#include "race/vehicle/car_operations.h"
#include "race/vehicle/driving/vehicle_locker.h"

namespace race {

DESCRIBE(BaseCarAutoDrive);
DESCRIBE(VirtualAutoDrive, FIELD(_controller), FIELD(_autoAccel), FIELD(_autoAccelDelay), FIELD(_steerStrength),
         FIELD(AngularSpeed), FIELD(_distanceToDrift));

void VirtualAutoDrive::Refresh() {
    constexpr float Anticipation = 16;
    constexpr float OutermostLane = 6.5f;
    const auto& projector = _controller->Projector();
    const float offset = Dot(GetTransform()->Position() - projector.Position, projector.Right());
    // The heading shifts the target ahead of the car: at offset 2 with the nose about 10 degrees
    // towards the right, the dot product is near -0.17, so the target becomes roughly 2 + 2.8 =
    // 4.8.
    _targetOffset = Math::Clamp(offset - Anticipation * Dot(GetTransform()->Right(), projector.Tangent), -OutermostLane,
                                OutermostLane);
}

void VirtualAutoDrive::TickUpdate(float dt) {
    if (_controller->CurrentState == RacerState::Finish) return Park(dt);
    if (_controller->CurrentState == RacerState::Race) Race(dt);
}

void VirtualAutoDrive::WhenEnabled() {
    _controller->OnStateChange += Bind(this, &VirtualAutoDrive::HandleStateChange);
    _controller->OnRespawn += Bind(this, &VirtualAutoDrive::Refresh);
    // Catches up with a state that was entered before the subscription.
    HandleStateChange();
    GameCore::Add(this);
}

void VirtualAutoDrive::WhenDisabled() {
    GameCore::Remove(this);
    if (!_controller) return;

    _controller->OnStateChange -= Bind(this, &VirtualAutoDrive::HandleStateChange);
    _controller->OnRespawn -= Bind(this, &VirtualAutoDrive::Refresh);
}

void VirtualAutoDrive::HandleStateChange() {
    constexpr float SecondsUntilRemoval = 5;
    switch (_controller->CurrentState) {
        case RacerState::Race: return Refresh();
        case RacerState::Finish: return BeginParking();
        case RacerState::Eliminated:
            Helper::Delay(this, SecondsUntilRemoval, [this] { GetObject()->SetActive(false); });
            return;
        default: return;
    }
}

void VirtualAutoDrive::BeginParking() {
    // Overriding with zero keeps the car rolling towards its point until DriftToStop raises this
    // value.
    _brake->Value = 0;
    _controller->Machine->Brake.AddModify(_brake);
    _controller->IsAutoDrive = true;
    _controller->OnTiltAnim.Raise(0, 0);
    // A point given earlier through SetParkPoint is kept.
    if (!_parkPoint) TakeParkPoint();
}

void VirtualAutoDrive::TakeParkPoint() {
    const auto holder = Scenes::FindByTag(ParkPoints::Tag);
    const auto points = holder ? holder->Find<ParkPoints>() : nullptr;
    if (!points) return Log::Error("Can't find parking point");

    for (const auto& point : points->ParkPointList) {
        // An active object marks a point as taken, so activating it below claims it against the
        // other cars.
        if (point->GetObject()->IsActiveSelf()) continue;

        _parkPoint = point;
        return point->GetObject()->SetActive(true);
    }
    Log::Error("Can't find available parking point");
}

void VirtualAutoDrive::Race(float dt) {
    auto& machine = *_controller->Machine;
    const bool isDriving = _controller->IsAutoDrive && !machine.CantSteer.FinalStat();
    // Refilled for as long as the condition holds, so the countdown in FollowLane really starts
    // when manual control or the full-throttle attachment ends.
    if (!isDriving || _controller->FindAttachment<IFullThrottleAttachment>()) _autoAccelTimer = _autoAccelDelay;
    isDriving ? FollowLane(dt) : Refresh();
}

void VirtualAutoDrive::FollowLane(float dt) {
    constexpr float ReferenceSpeed = 55;
    auto& machine = *_controller->Machine;
    // Steering grows with speed: at 27.5 m/s it is half of what it is at 55.
    const float steer = _steerStrength * (machine.ForwardSpeed / ReferenceSpeed) *
                        BaseCarControllerExtensions::SteerTowardsLane(_controller, _targetOffset);
    machine.SetControl(steer, _autoAccelTimer > 0 ? 1 : _autoAccel.Value());
    if (_autoAccelTimer > 0) _autoAccelTimer -= dt;
}

void VirtualAutoDrive::Park(float dt) {
    // An elimination is over a moment before its cars may leave for their places.
    if (!_parkPoint) return FollowLane(dt);
    // From here on the coroutine sets the controls, and it must be started once.
    if (hasParked) return;

    const auto transform = GetTransform();
    const Vector3 way = _parkPoint->GetTransform()->Position() - transform->Position();
    const float distance = Length(way);
    // With a distance of 15, the car follows its lane down to 30 m, aims straight at the point
    // until 15 m, then slides.
    if (distance >= 2 * _distanceToDrift) return Race(dt);
    if (distance > _distanceToDrift)
        return _controller->Machine->SetControl(
            SignedAngle(transform->Forward(), way, transform->Up()) / AngularSpeed * 4, 1);

    hasParked = true;
    GameCore::StartTickCoroutine(this, DriftToStop(std::max(distance, Vectors::Tolerance)));
}

TickRoutine VirtualAutoDrive::DriftToStop(float distance) {
    const auto machine = _controller->Machine;
    const float speed = std::max(machine->ForwardSpeed, VehicleLocker::StandstillSpeed);
    // Constant braking from v to zero over d needs v²/2d: 30 m/s over 15 m gives 30 m/s² and takes
    // 2d/v = 1 s. The floors on speed and distance keep both divisions finite.
    const float deceleration = speed * speed / (2 * distance);
    _controller->OnForceStopNitroVFX.Raise();
    _controller->OnStartDrift.Raise(_parkPoint->GetTransform()->LocalEulerAngles(), distance / speed * 2);
    _controller->OnStartDriftEndGame.Raise();

    // The machine multiplies the brake by its base acceleration, so dividing by it here yields the
    // wanted deceleration.
    _brake->Value = deceleration / machine->BaseMaxAcceleration();
    while (machine->ForwardSpeed >= VehicleLocker::StandstillSpeed) {
        machine->SetControl(0, 1);
        _controller->OnDriftVFX.Raise(true);
        co_yield nullptr;
    }

    _controller->OnDriftVFX.Raise(false);
    // The brake modifier is still on at this point, which the locker needs to recognise a stopped
    // car.
    if (const auto locker = FindInChildren<VehicleLocker>(Inactive::Include)) locker->SetEnabled(true);
    _controller->OnPlayChangePhysicMode.Raise(GameLayers::Ghost);  // The parked cars would block the road for the last.
    OnEndPark.Raise();
}

}  // namespace race
