/*
 * Moves a canoe along the hazard path while OnStart is set, and plays a pooled splash at evenly
 * spaced distances. Move advances _startTravelDistance itself, so the original is kept in
 * _startDistanceCache, on which both the splash spacing and ResetAll depend.
 */
#include "race/hazards/traffic/canoe_controller.h"

#include "common/pools/pool.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/hazards/placement.h"

namespace race {

DESCRIBE(CanoeController, FIELD(_particleSystemNo1), FIELD(_startTravelDistance), FIELD(_endTravelDistance),
         FIELD(_speed), FIELD(_offset), FIELD(_height), FIELD(_moveDirection), FIELD(_splashWaterNumber),
         FIELD(_offsetPos), FIELD(OnStart), METHOD(SetOnStart), METHOD(ResetAll));

namespace {

// The end of the run and each splash point count as reached when nearer than this.
constexpr float CanoeReach = 2.5f;

}  // namespace

void CanoeController::ResetAll() {
    _count = 0;
    _startTravelDistance = _startDistanceCache;
    OnStart = false;
    GetTransform()->SetPositionAndRotation(_previousPosition, _previousRotation);
}

void CanoeController::WhenEnabled() {
    _previousPosition = GetTransform()->Position();
    _previousRotation = GetTransform()->Rotation();
}

void CanoeController::EachFrame() {
    if (OnStart && std::abs(_startTravelDistance - _endTravelDistance) >= CanoeReach) Move();
}

void CanoeController::Move() {
    _startTravelDistance += (_moveDirection == 0 ? _speed : -_speed) * Time::Delta();
    PlaceBeside(*GetTransform(), HazardPath().GetDirectionalPointAtDistance(_startTravelDistance), _offset, _height,
                _moveDirection != 0);
    // Also keeps a splash number of 0 away from the division below, since _count starts at 0.
    if (_count >= _splashWaterNumber) return;

    const float share = static_cast<float>(_count) / static_cast<float>(_splashWaterNumber);
    // From 100 to 200 with 4 splashes, they fall at 100, 125, 150 and 175; the end itself gets
    // none.
    const float nextSplash = Math::Lerp(_startDistanceCache, _endTravelDistance, share);
    if (std::abs(_startTravelDistance - nextSplash) >= CanoeReach) return;

    SplashWater(nextSplash);
    // Counted even when the pool gave nothing, so a missed splash is not tried again.
    ++_count;
}

void CanoeController::SplashWater(float distance) {
    Log::Info("SplashWater {}", _count);
    const auto splash = Pool::GetFromPool(_particleSystemNo1);
    if (!splash) return;

    splash->GetTransform()->SetPositionAndRotation(GetTransform()->Position() + Vectors::Up * _offsetPos,
                                                   HazardPath().GetDirectionalPointAtDistance(distance).RotationO());
    splash->Play();
}

}  // namespace race
