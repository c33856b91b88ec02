/*
 * Eases a copy of the machine's steering towards a speed-scaled target at each tick, then derives
 * the drift flag and the animator's values from it. `IsDrifting` is cleared first, so a car
 * outside the race never keeps an old flag.
 */
#include "race/vehicle/driving/drift.h"

#include "common/rendering/animator_hash_lib.h"
#include "engine/animation/animator.h"
#include "engine/core/describe.h"
#include "race/vehicle/car_operations.h"

namespace race {

DESCRIBE(Drift, FIELD(_controller), FIELD(_driftLerpParam), FIELD(_driftThreshold));

void Drift::TickUpdate(float dt) {
    constexpr float FullDriftSpeed = 40;
    IsDrifting = false;
    if (_controller->CurrentState != RacerState::Race) return;

    const auto& machine = *_controller->Machine;
    // A steer of 0.8 at 20 m/s, half of the full drift speed, gives 0.4.
    const float target =
        _controller->HittingBorder ? 0 : machine.Steer * Math::Clamp01(machine.ForwardSpeed / FullDriftSpeed);
    // By default a tick of 0.02 s closes a tenth of the gap.
    _steer = Math::Lerp(_steer, target, _driftLerpParam * dt);
    IsDrifting = std::abs(_steer) > DriftThreshold && machine.OnGround;
    if (!_animator) return;

    if (_animator->HasParameter(AnimatorHashLib::Drift)) _animator->SetFloat(AnimatorHashLib::Drift, _steer);
    if (_animator->HasParameter(AnimatorHashLib::Steer))
        _animator->SetFloat(AnimatorHashLib::Steer, (target + _steer) / 2);
}

void Drift::WhenStarted() {
    DriftThreshold = _driftThreshold;
    _animator = BaseCarControllerExtensions::FindSubComponent<Animator>(_controller);
}

}  // namespace race
