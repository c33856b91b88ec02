#pragma once

#include <vector>

#include "common/components/singleton.h"
#include "engine/effects/particle_system.h"
#include "engine/math/color.h"
#include "engine/render/camera.h"
#include "engine/render/post_processing.h"
#include "engine/render/renderer.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

/// Switches its object off when the player's graphics setting is too low for it.
class QualityController : public Component {
public:
    DESCRIBED(QualityController);

private:
    void WhenStarted() override;

    bool _isHighQualityOnly = false;  ///< Otherwise medium will do.
};

/// At low quality its camera draws a flat colour in place of the sky.
class QualitySkybox : public Component {
public:
    DESCRIBED(QualitySkybox);

private:
    void WhenStarted() override;

    Weak<Camera> _camera;
    Color _lowQualityColor;
};

/// Draws at the scale that suits the player's setting, if `Enable` is set by its start, for as long as it exists.
class RenderScaleManager : public Component {
public:
    DESCRIBED(RenderScaleManager);

    float minScale = 0.5f;
    bool Enable = false;

private:
    void WhenCreated() override;
    void WhenStarted() override;
    void WhenDestroyed() override;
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

/// Gives its camera a range for each layer.
class LayerCullingDistance : public Component {
public:
    DESCRIBED(LayerCullingDistance);

private:
    void WhenEnabled() override;

    Weak<Camera> _mainCamera;
    std::vector<float> _cullingDistancePerLayers;  ///< A layer beyond its end gets 500, and far scenery 3000.
};

/// Keeps its camera's post-processing off while anyone holds a lock.
class PostProcessingManager : public MonoSingleton<PostProcessingManager> {
public:
    DESCRIBED(PostProcessingManager);

    /// Who locks twice must release twice.
    void AddLock(Weak<Object> holder);
    void RemoveLock(Weak<Object> holder);
    /// With a lock of its own.
    void TogglePostProcessing() { _effects->IsEnabled() ? AddLock(this) : RemoveLock(this); }
    /// Whatever the locks say, until they next change.
    void SetPostProcessingEnabled(bool value) { _effects->SetEnabled(value); }

private:
    void WhenCreated() override;

    Weak<PostProcessing> _effects;
    std::vector<Weak<Object>> _locks;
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
