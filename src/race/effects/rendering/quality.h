#pragma once

#include <vector>

#include "common/components/singleton.h"
#include "data/records/enums/app_enums.h"
#include "engine/render/camera.h"
#include "engine/render/post_processing.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

SettingQuality ChosenQuality();

/// Switches its object off when the player's graphics setting is too low for it.
class QualityController : public Component {
public:
    DESCRIBED(QualityController);

private:
    void WhenStarted() override;

    bool _isHighQualityOnly = false;  ///< Otherwise medium will do.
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

}  // namespace race
