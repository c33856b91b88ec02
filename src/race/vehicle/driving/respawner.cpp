/*
 * Watches a racing car and respawns it when its trouble outlasts the countdown. `Process` adds up
 * the time in `Timer` while `IsInTrouble` holds, then calls `Respawn`, which picks the place and
 * can also be called directly.
 */
#include "race/vehicle/driving/respawner.h"

#include "engine/core/describe.h"
#include "race/track/race_path_extension.h"
#include "race/track/race_track.h"
#include "race/track/respawn_point.h"
#include "race/vehicle/attachments/status_effects.h"
#include "race/vehicle/car_operations.h"

namespace race {

DESCRIBE(Respawner, FIELD(_countDownDuration));

void Respawner::Respawn() {
    const auto track = RaceTrack::Instance();
    if (!_target || !track || !track->Path()) return;
    // Without a valid path there is no distance to look up, so the car goes to the world's origin.
    if (!RacePathExtension::IsValid(track->Path()))
        return BaseCarControllerExtensions::Respawn(_target, {Vectors::Zero, Vectors::Forward, Vectors::Up});

    for (const auto& point : RespawnPoint::All()) {
        if (RacePathExtension::CheckDistanceInRange(*track->Path(), _target->DistanceOnPath(), point->Range))
            return BaseCarControllerExtensions::Respawn(_target, point->GetPoint());
    }
    BaseCarControllerExtensions::Respawn(_target);
}

void Respawner::Process(float dt) {
    if (!_target || _target->CurrentState != RacerState::Race) return;

    // A single good update clears the count, so the trouble has to be unbroken.
    Timer = IsInTrouble() ? Timer + dt : 0;
    if (Timer <= _countDownDuration.Value()) return;

    Respawn();
    Timer = 0;
}

void Respawner::WhenEnabled() {
    Timer = 0;
    DiscreteUpdater::AddEven(this);
}

bool Respawner::IsInTrouble() const {
    // Standing still counts only under throttle. `BrokenAttachment` excuses that test alone: being
    // off the ground or more than 90 degrees off the track's direction still counts.
    const auto& machine = *_target->Machine;
    // A car that the game mode has stopped is meant to stand.
    const bool isStuck = machine.Accel > 0 && machine.Rb()->Speed() < 1 && !_target->FindAttachment<BrokenAttachment>();
    return !machine.OnGround || isStuck || Dot(_target->GetTransform()->Forward(), _target->Projector().Tangent) < 0;
}

}  // namespace race
