/*
 * Drives the looks of a rocket, a bazooka and a radar beam. The rocket lengthens its trail after
 * being enabled and switches its big trails by distance from the camera; the beam turns its image
 * to the camera and spins another transform.
 */
#include "race/effects/combat/projectile_looks.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/render/camera.h"
#include "race/effects/ramp.h"

namespace race {

DESCRIBE(RocketEffect, FIELD(_duration), FIELD(_trail), FIELD(_trailMaxTime), FIELD(_bigTrail));
DESCRIBE(BazookaEffect, FIELD(_fireTrail));
DESCRIBE(RadarBeam, FIELD(_lockParticle).Optional(), FIELD(TargetImage), FIELD(_rotTransform));

void RocketEffect::WhenEnabled() {
    // Drops points left from an earlier use, which would otherwise be joined to the new place.
    _trail->Clear();
    // Halfway through `_duration` the trail lasts half of `_trailMaxTime`.
    StartRoutine(Ramp(_duration, Bind(this, [this](float share) { _trail->Lifetime = _trailMaxTime * share; })));
}

void RocketEffect::EachFrame() {
    constexpr float NearestBigTrail = 10;
    const auto camera = Camera::Main();
    if (!camera || _bigTrail.empty()) return;
    if (Distance(camera->GetTransform()->Position(), GetTransform()->Position()) >= NearestBigTrail)
        return TurnOnBigTrail();
    // The first trail stands for the whole list. Nearer than 10, trails that are not visible are
    // left as they are.
    if (_bigTrail.front()->IsVisible()) TurnOffBigTrail();
}

void RocketEffect::SetBigTrail(bool isOn) {
    for (const auto& trail : _bigTrail) trail->SetEnabled(isOn);
}

void BazookaEffect::WhenDisabled() {
    if (_fireTrail) _fireTrail->SetEnabled(false);
}

void RadarBeam::ShootBeamHold() {
    if (_lockParticle) _lockParticle->Play();
}

void RadarBeam::EachFrame() {
    constexpr float DegreesPerSecond = 180;
    const auto camera = Camera::Main();
    if (!camera) return;
    // The direction runs from the beam to the camera, so the image's forward side faces the
    // viewer.
    TargetImage->SetForward(camera->GetTransform()->Position() - GetTransform()->Position());
    _rotTransform->Rotate({0, 0, DegreesPerSecond * Time::Delta()});
}

}  // namespace race
