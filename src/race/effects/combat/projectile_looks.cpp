#include "race/effects/combat/projectile_looks.h"

#include "common/math/math_kit.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/math/rotation.h"
#include "engine/render/camera.h"
#include "race/effects/ramp.h"

namespace race {

DESCRIBE(RocketEffect, FIELD(_duration), FIELD(_trail), FIELD(_trailMaxTime), FIELD(_bigTrail));
DESCRIBE(BazookaEffect, FIELD(_fireTrail));
DESCRIBE(RadarBeam, FIELD(_lockParticle).Optional(), FIELD(TargetImage), FIELD(_rotTransform));
DESCRIBE(MagnetEffect, FIELD(_magnet), FIELD(_rock), FIELD(_magnetModel1), FIELD(_magnetModel2), FIELD(_magnetPoint1),
         FIELD(_magnetPoint2));

void RocketEffect::WhenEnabled() {
    _trail->Clear();
    StartRoutine(Ramp(_duration, Bind(this, [this](float share) { _trail->Lifetime = _trailMaxTime * share; })));
}

void RocketEffect::EachFrame() {
    constexpr float NearestBigTrail = 10;
    const auto camera = Camera::Main();
    if (!camera || _bigTrail.empty()) return;
    if (Distance(camera->GetTransform()->Position(), GetTransform()->Position()) >= NearestBigTrail)
        return TurnOnBigTrail();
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
    TargetImage->SetForward(camera->GetTransform()->Position() - GetTransform()->Position());
    _rotTransform->Rotate({0, 0, DegreesPerSecond * Time::Delta()});
}

void MagnetEffect::EachFrame() {
    for (const auto& line : {_magnet, _rock}) line->Points = {_magnetPoint1->Position(), _magnetPoint2->Position()};
    const Vector3 across = MathKit::WithY(_magnetModel2->Position() - _magnetModel1->Position(), 0);
    _magnetModel1->SetRotation(LookRotation(across));
    _magnetModel2->SetRotation(LookRotation(-across));
}

}  // namespace race
