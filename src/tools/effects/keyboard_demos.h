#pragma once

#include <vector>

#include "engine/effects/line_renderer.h"
#include "engine/effects/particle_system.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/camera.h"
#include "tools/layer.h"

// Effects that a key plays, to be judged and recorded.

namespace tools {

/// Space plays a blink: the car goes through a portal and comes out further on. R takes it back.
class DemoBlink : public Component {
public:
    DESCRIBED(DemoBlink);

    void Dash() { StartRoutine(RunDash()); }
    void DisableCameraFollow() { _lerpParam = 0; }
    void PlayStartJumpParticle() { _smoke->Play(); }
    void ResetPosition() { GetTransform()->SetPosition({}); }

private:
    static constexpr Vector3 LINE_HEIGHT{0, 0.5f, 0};

    void EachFrame() override;

    Routine RunDash();
    Routine Prepare();
    void Jump();
    void End();
    Routine ReturnLerpParam(float duration);

    Weak<Transform> _carModel;
    Weak<Camera> _camera;
    Weak<ParticleSystem> _spiral;
    Weak<ParticleSystem> _core;
    Weak<ParticleSystem> _starField;
    Weak<ParticleSystem> _smoke;
    Weak<ParticleSystem> _portal;
    bool _returnLerpParam = false;  ///< The view narrows by `_lerpParam`, and otherwise by the fixed share.
    float _fixedLerpParam = 0.02f;
    float _lerpParam = 0.5f;
    float _blinkDistance = 20;
};

/// Space fires the confetti.
class DemoConfetti : public Component {
public:
    DESCRIBED(DemoConfetti);

private:
    void EachFrame() override;

    Weak<ParticleSystem> _confetti;
};

/// Drops a rock, and a second later blows the others apart.
class DemoAnimRock : public Component {
public:
    DESCRIBED(DemoAnimRock);

    void StartRecord() { StartRoutine(Fall()); }

private:
    Routine Fall();

    std::vector<Weak<Rigidbody>> _rigidBodies;
    Weak<Transform> _center;
    float _dropForce = 100;
    float _explosionForce = 100;
    float _explosionRadius = 100;
    float _upwardsModifier = 1.2f;
};

/// B makes its object's material transparent.
class ChangeMaterial : public Component {
public:
    DESCRIBED(ChangeMaterial);

    void SetAlpha(float alpha);

private:
    void EachFrame() override;
};

/// Outlines the four pictures of a decal's template.
class DecalViewer : public Component {
public:
    DESCRIBED(DecalViewer);

private:
    void WhenEnabled() override;

    Weak<SceneObject> _decal;
    std::vector<Weak<LineRenderer>> _outlines;
};

/// Lets decals be painted on its object.
class DemoDecal : public Component {
public:
    DESCRIBED(DemoDecal);

private:
    void WhenCreated() override;
};

}  // namespace tools
