/*
 * Shows a speed-up's streaks, lights and, through the car's events, the screen's speed lines.
 * Switching on is immediate; switching off puts the lights out at once but starts a fade in each
 * trail.
 */
#include "race/effects/speed/speed_light_trail.h"

#include "engine/core/describe.h"
#include "race/effects/ramp.h"
#include "race/effects/speed/jet_engines.h"

namespace race {

DESCRIBE(TrailController, FIELD(_trailRenderer), FIELD(_trailOriginalTime), FIELD(_disableDuration));
DESCRIBE(SpeedLightTrail, FIELD(_trails), FIELD(_lights));

void TrailController::SetVisual(bool enable) {
    StopRoutines();  // The end of an earlier fade would switch a new streak off.
    if (!enable) {
        StartRoutine(DisableTrail(_disableDuration));
        return;
    }
    // A fade that was cut short leaves the lifetime reduced, and Clear drops the points of the
    // earlier streak.
    _trailRenderer->Lifetime = _trailOriginalTime;
    _trailRenderer->Clear();
    _trailRenderer->SetEnabled(true);
}

Routine TrailController::DisableTrail(float duration) {
    // Shortening the lifetime draws the tail in: from 0.2 seconds it is down to 0.1 at a share of
    // 0.5.
    co_await Ramp(duration,
                  Bind(this, [this](float share) { _trailRenderer->Lifetime = _trailOriginalTime * (1 - share); }));
    _trailRenderer->Lifetime = _trailOriginalTime;
    _trailRenderer->SetEnabled(false);
}

void SpeedLightTrail::SetVisual(bool enable) {
    SetVisualLight(enable);
    SetVisualTrail(enable);
    (enable ? _controller->OnPlaySpeedLine : _controller->OnStopSpeedLine).Raise(this);
}

void SpeedLightTrail::SetVisualLight(bool enable) {
    for (const auto& light : _lights) light->SetEnabled(enable);
}

void SpeedLightTrail::SetVisualTrail(bool enable) {
    for (const auto& trail : _trails) trail->SetVisual(enable);
}

void SpeedLightTrail::SetVisualJetFlame(bool enable) {
    for (const auto& jet : _jetEngines) jet->SetVisual(enable);
}

}  // namespace race
