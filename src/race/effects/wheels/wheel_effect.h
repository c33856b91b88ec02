#pragma once

#include <optional>

#include "engine/core/asset.h"
#include "engine/effects/particle_system.h"
#include "engine/effects/trail_renderer.h"
#include "engine/physics/physics.h"
#include "engine/scene/component.h"
#include "engine/tasks/routine.h"
#include "race/layer.h"
#include "race/vehicle/rev/rev.h"

namespace race {

/// Hands out the templates of tyre smoke: the opaque ones, unless the remote configuration asks for the others.
class SmokeFactory : public Asset {
public:
    DESCRIBED(SmokeFactory);

    static Weak<SmokeFactory> Load();
    Weak<ParticleSystem> GetDriftSmoke() const { return IsOpaque() ? _driftSmokeOpaque : _driftSmokeTransparent; }
    Weak<ParticleSystem> GetRevSmoke() const { return IsOpaque() ? _revSmokeOpaque : _revSmokeTransparent; }

private:
    bool IsOpaque() const;

    Weak<ParticleSystem> _driftSmokeOpaque, _driftSmokeTransparent;
    Weak<ParticleSystem> _revSmokeOpaque, _revSmokeTransparent;
    bool _stylizedSmoke = false;  ///< Opaque whatever the remote configuration says.
};

/// Knows where its wheel touches the ground, and smokes while the engine is revved.
class WheelEffect : public Component, public IRevEffect {
public:
    DESCRIBED(WheelEffect);

    void PlayBackwardSmoke(bool isActive);
    void SetRevving(bool isRevving) override { PlayBackwardSmoke(isRevving); }
    /// Casts a ray along the wheel's own down; empty while it is in the air.
    std::optional<RayHit> Hit() const;

private:
    void WhenStarted() override;

    float _suspensionDistance = 0.3f;
    float _radius = 0.35f;
    Weak<ParticleSystem> _revSmokeVfx;
};

/// One skid mark. All cars share them through `Pool`.
class Skid : public Component {
public:
    DESCRIBED(Skid);

    void Extrude(Vector3 to) { GetTransform()->SetPosition(to); }
    void Clear() { _skidTrail->Clear(); }
    /// Leaves the mark where it is, and goes back to the pool once it has faded: the next skid clears it.
    void Disconnect() { _secondsToPool = _skidTrail->Lifetime; }

private:
    void EachFrame() override;

    Weak<TrailRenderer> _skidTrail;
    float _secondsToPool = 0;
};

}  // namespace race
