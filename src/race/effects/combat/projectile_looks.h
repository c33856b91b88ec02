#pragma once

#include <vector>

#include "engine/effects/particle_system.h"
#include "engine/effects/trail_renderer.h"
#include "engine/render/renderer.h"
#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "race/layer.h"

namespace race {

/// Lets a rocket's trail grow as it leaves, and keeps its big trail out of the camera's face.
class RocketEffect : public Component {
public:
    DESCRIBED(RocketEffect);

    void TurnOnBigTrail() { SetBigTrail(true); }
    void TurnOffBigTrail() { SetBigTrail(false); }

private:
    void WhenEnabled() override;
    void EachFrame() override;
    void SetBigTrail(bool isOn);

    float _duration = 0.5f;
    Weak<TrailRenderer> _trail;
    float _trailMaxTime = 0.2f;
    std::vector<Weak<Renderer>> _bigTrail;
};

/// Keeps a pooled shell's trail clean between its uses.
class BazookaEffect : public Component {
public:
    DESCRIBED(BazookaEffect);

private:
    void WhenEnabled() override { _fireTrail->SetEnabled(true); }
    void WhenDisabled() override;

    Weak<TrailRenderer> _fireTrail;
};

/// The mark over a car that a radar has locked on to. It faces the camera and spins.
class RadarBeam : public Component {
public:
    DESCRIBED(RadarBeam);

    void ShootBeamHold();

private:
    void WhenEnabled() override { ShootBeamHold(); }
    void EachFrame() override;

    Weak<ParticleSystem> _lockParticle;
    Weak<Transform> TargetImage;
    Weak<Transform> _rotTransform;
};

}  // namespace race
