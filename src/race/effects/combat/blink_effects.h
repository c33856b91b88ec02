#pragma once

#include "common/loops/game_loop.h"
#include "engine/effects/particle_system.h"
#include "engine/render/material.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/renderer.h"
#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "engine/tasks/routine.h"
#include "race/effects/base_car_effect.h"
#include "race/layer.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/car_events.h"

namespace race {

/// Opens before a car, swallows its model and shuts, in 0.3 s.
class Portal : public Component {
public:
    DESCRIBED(Portal);

    void Activate(Weak<Transform> target);
    /// Puts the model back at once, however far it had gone.
    void ReleaseTarget();
    void SetVisual(bool active);

private:
    void WhenDisabled() override { ReleaseTarget(); }
    Routine Swallow();

    Weak<ParticleSystem> _portalParticle;
    Weak<Renderer> _blackHole;
    Weak<Renderer> _darken;
    Weak<Transform> _target;
};

/// One blink of one car. Its template has it switched off, to be switched on after `SetTarget`; it destroys itself.
class BlinkEffect : public Component, public INode {
public:
    DESCRIBED(BlinkEffect);

    /// The jump comes after the delay.
    void SetTarget(Weak<BaseCarController> target, float timeDelay);
    void Process(float dt) override;

private:
    enum class Stage { New, Prepared, Started, Ended };

    void WhenEnabled() override { GameLoop::Add(this); }
    void WhenDisabled() override;
    void PrepareBlink();
    void StartBlink();
    void EndBlink();

    Weak<Portal> _portal;
    int level = 1;  ///< Picks the screen's star fields.
    Weak<BaseCarController> _player;
    float _timeDelay = 0;
    float _timer = 0;
    Stage _stage = Stage::New;
};

/// After a blink, the car's shape stretched over the jump, which snaps back on to the car and dissolves.
class GhostEffect : public BaseCarEffect {
public:
    DESCRIBED(GhostEffect);

    void ActivateGhostEffect(float length, Weak<Material> material);

private:
    void WhenStarted() override;
    void Listen(CarEvents& car) override { On(car.OnPlayBlinkVFXSFX, &GhostEffect::ActivateGhostEffect); }
    Routine GhostReturnToPlayer(float length);
    void Stretch(float behind);
    void SetMatch(float match);
    void SetDissolve(float dissolve);

    Weak<Transform> _ghostRoot;
    float _returnLerpParam = 0.1f;  ///< The share of its way that it comes in each frame.
    float _disappearEffectDuration = 0.1f;
    float _carLength = 3;
    float _matchProgressEnd = 0.7f;
    Weak<MeshRenderer> _ghostModel;
};

}  // namespace race
