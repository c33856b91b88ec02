#pragma once

#include <vector>

#include "common/components/singleton.h"
#include "engine/effects/particle_system.h"
#include "engine/math/color.h"
#include "engine/render/camera.h"
#include "engine/render/renderer.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

/// At low quality its camera draws a flat colour in place of the sky.
class QualitySkybox : public Component {
public:
    DESCRIBED(QualitySkybox);

private:
    void WhenStarted() override;

    Weak<Camera> _camera;
    Color _lowQualityColor;
};

/// Sets the frame rate while it is enabled.
class RenderRateOverrider : public Component {
public:
    DESCRIBED(RenderRateOverrider);

    float targetRenderRate = 30;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
};

/// Runs the game at 60 frames a second while it exists, and draws one in (the display's rate / the rate asked for).
class RenderRateManager : public MonoSingleton<RenderRateManager> {
public:
    DESCRIBED(RenderRateManager);

    float targetRenderRate = 60;
    std::vector<Weak<RenderRateOverrider>> overriders;  ///< The last one's rate wins.

private:
    void WhenStarted() override;
    void EachFrame() override;
    void WhenDestroyed() override;
};

/// One level of detail of an effect.
struct ParticleLOD {
    DESCRIBED(ParticleLOD);

    void SetActive(bool enable) const;

    std::vector<Weak<ParticleSystem>> ParticleSystems;
    std::vector<Weak<Renderer>> Renderers;
};

/// Shows the levels of an effect up to the one for its distance from the camera. It gives up after 2 s without one.
class ParticleLODSwitcher : public Component {
public:
    DESCRIBED(ParticleLODSwitcher);

    void UpdateLOD(int lod);

private:
    void WhenEnabled() override { UpdateLOD(0); }
    void EachFrame() override;

    std::vector<ParticleLOD> _particleLods;
    std::vector<float> _lodDistanceThreshold;  ///< Where each level begins, ascending.
    int _currentLOD = 0;
    float _waitTime = 0;
};

}  // namespace race
