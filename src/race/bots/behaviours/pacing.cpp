/*
 * Steers bots by how far the player has got in the race. `PlayerProgress` is looked up on a curve
 * to give the lead a bot should have. `SpeedAdjustor` merely publishes that lead, while
 * `StatsManipulation` compares it with the real gap each frame and sets the car's base speed and
 * acceleration. `SubBehaviourChanger` uses the same progress as a clock for switching behaviours.
 */
#include "race/bots/behaviours/pacing.h"

#include "common/math/math_kit.h"
#include "engine/core/describe.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(SpeedAdjustor, FIELD(Brain), FIELD(LapCount), FIELD(DesiredDistanceOverProgress), FIELD(DiffRange),
         FIELD(ScaleRange));
DESCRIBE_ENUM(BehaviourChange::Type, Remove, Add);
DESCRIBE(BehaviourChange, FIELD(Time), FIELD(Behaviour), FIELD(ChangeType));
DESCRIBE(SubBehaviourChanger, FIELD(Brain), FIELD(Changes));
DESCRIBE(StatsManipulation, FIELD(_desiredDistanceOverProgress), FIELD(_perfectRev).Optional(),
         FIELD(_perfectRevThreshold), FIELD(_overRev).Optional(), FIELD(_overRevThreshold), FIELD(_desiredRange),
         FIELD(_scaleOnOverDesiredDistance), FIELD(_scaleOnBelowDesiredDistance), METHOD(OnStartRace));

namespace {

// The share of the whole race, not of the lap: 1500 m driven in a race of 3 laps of 1000 m gives
// 0.5. With no player car it is 0, the start of the curve.
float PlayerProgress(int lapCount) {
    const auto player = Player::CurrentCar();
    if (!player) return 0;
    return Math::Clamp01(player->CurrentDistance() / player->Path()->Length() / static_cast<float>(lapCount));
}

}  // namespace

void SpeedAdjustor::Tick() {
    // For these bots the distances, the scale and the blackboard entry keep their last values.
    if (Brain->IsCOBBehaviour()) return;

    auto& car = *Brain->Target();
    _desiredDistance =
        DesiredDistanceOverProgress.Evaluate(PlayerProgress(LapCount > 0 ? LapCount : GameStatic::LapCount()));
    _distance = car.CurrentDistance() - Player::CurrentCar()->CurrentDistance();
    // Must follow the two assignments above, as `Diff` reads both. With the default ranges a
    // `Diff` of 0 gives 0.2, and 5 or more gives 1.2.
    _scale = MathKit::RemapClamp(Diff(), DiffRange, ScaleRange);
    car.Data().SetValue(BlackboardKeys::DesiredDistance, _desiredDistance);
}

void SubBehaviourChanger::Tick() {
    const float progress = PlayerProgress(GameStatic::LapCount());
    for (auto& change : Changes) {
        // The progress must have passed `Time`, so a change at 0 waits until the player has moved,
        // and one at 1 does not apply, as progress stops at 1.
        if (change.Executed || change.Time >= progress) continue;

        change.ChangeType == BehaviourChange::Type::Add ? Brain->AddSubBehaviour(change.Behaviour)
                                                        : Brain->RemoveSubBehaviour(change.Behaviour);
        change.Executed = true;
    }
}

void StatsManipulation::SetDesiredDistanceProgress(Curve curve) {
    _desiredDistanceOverProgress = std::move(curve);
    // Evaluated at once, so that `OnStartRace` has a value to judge even before the first
    // `EachFrame`.
    _currentDesiredDistance = _desiredDistanceOverProgress.Evaluate(0);
}

void StatsManipulation::OnStartRace() {
    // With the default thresholds a desired lead of 25 m earns the perfect rev and -25 m the
    // over-rev. From -20 to 20 the start is left alone.
    if (_currentDesiredDistance > _perfectRevThreshold) {
        _perfectRev->AttachInstance(_target);
    } else if (_currentDesiredDistance < _overRevThreshold) {
        _overRev->AttachInstance(_target);
    }
}

void StatsManipulation::SetStats() {
    const auto& player = *Player::CurrentCar();
    // While the player burns nitro, the car keeps the stats it was last given.
    if (player.IsNitroring()) return;

    const float diff = _target->CurrentDistance() - player.CurrentDistance() - _currentDesiredDistance;
    AdjustVehicleStats(*_target, diff, player.BaseMaxSpeed(), player.BaseMaxAccel());
}

// Must run before the first `EachFrame` overwrites these stats, since `WhenDisabled` restores the
// car from them.
void StatsManipulation::WhenEnabled() {
    _ownMaxSpeed = _target->BaseMaxSpeed();
    _ownMaxAccel = _target->BaseMaxAccel();
}

void StatsManipulation::EachFrame() {
    _currentDesiredDistance = _desiredDistanceOverProgress.Evaluate(PlayerProgress(GameStatic::LapCount()));
    SetStats();
}

void StatsManipulation::WhenDisabled() {
    if (!_target || !_target->Machine) return;

    _target->SetBaseMaxSpeed(_ownMaxSpeed);
    _target->SetBaseMaxAccel(_ownMaxAccel);
}

// Starts from the player's base stats each time, so the factors do not build up over frames. By
// default, with a player speed of 50, a car 15 m short of its place gets 60 and a car 15 m beyond
// it gets 40. Acceleration is raised for a car that lags but not cut for one that leads too far.
void StatsManipulation::AdjustVehicleStats(BaseCarController& car, float diff, float maxSpeed, float maxAccel) const {
    if (diff < _desiredRange.x) {
        maxSpeed *= _scaleOnBelowDesiredDistance;
        maxAccel *= _scaleOnBelowDesiredDistance;
    } else if (diff > _desiredRange.y) {
        maxSpeed *= _scaleOnOverDesiredDistance;
    }
    car.SetBaseMaxSpeed(maxSpeed);
    car.SetBaseMaxAccel(maxAccel);
}

}  // namespace race
