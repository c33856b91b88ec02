#pragma once

#include <span>
#include <vector>

#include "engine/effects/particle_system.h"
#include "engine/math/random.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "race/layer.h"

namespace race {

/// Pins particles, which must be in world space, to vertices of a mesh, and to others every few frames.
class LightningTrail : public Component {
public:
    DESCRIBED(LightningTrail);

private:
    void WhenCreated() override { _particleSystem->EachStep = Bind(this, &LightningTrail::Pin); }
    void Pin(std::span<Particle> particles);

    Weak<Transform> _target;  ///< The mesh lies in its space.
    Weak<ParticleSystem> _particleSystem;
    Weak<Mesh> _mesh;
    int _frameDelay = 4;
    int _frameCount = 0;
};

/// Emits a particle a frame at the vertices of a mesh, from its front to its back, over and over.
class ParticleScan : public Component {
public:
    DESCRIBED(ParticleScan);

private:
    void WhenStarted() override;
    void EachFrame() override;

    Weak<ParticleSystem> _particleSystem;
    Weak<Mesh> _mesh;
    int _speed = 1;  ///< Vertices a frame.
    std::vector<Vector3> _vertexPosition;
    std::size_t _vertexIndex = 0;
    ParticleOverrides _emitParams;
};

/// The sparks of an electric magnet.
class ElectricMagnet_Ctrl : public Component {
public:
    DESCRIBED(ElectricMagnet_Ctrl);

    /// The rays are shared out among the sparks.
    void Setup(int rayCount, Weak<Material> electricSparkMat, Weak<Material> centerMagnetMat);

private:
    std::vector<Weak<ParticleSystem>> _electricSparks;
    Weak<ParticleSystem> _centerMagnet;
};

/// A pickup's bursts, for events in content to play.
class EatEffect : public Component {
public:
    DESCRIBED(EatEffect);

    void PlayEatBlueNitroEffect() { _eatNitroBlueParticle->Play(); }
    void PlayEatYellowNitroEffect() { _eatNitroOrangeParticle->Play(); }
    void PlayEatItemEffect() { _eatItemParticle->Play(); }

private:
    Weak<ParticleSystem> _eatNitroBlueParticle, _eatNitroOrangeParticle, _eatItemParticle;
};

}  // namespace race
