#pragma once

#include "common/loops/discrete_updater.h"
#include "engine/math/vector.h"
#include "race/layer.h"

namespace engine {
class Camera;
}

namespace race {

/// Keeps a dome of sky centred on the main camera, and just within its sight.
class Cloud : public Component, public INode {
public:
    DESCRIBED(Cloud);

    void Process(float dt) override;

private:
    void WhenCreated() override;
    void WhenStarted() override { Process(0); }
    void WhenEnabled() override { DiscreteUpdater::AddEven(this); }
    void WhenDisabled() override { DiscreteUpdater::RemoveEven(this); }
    void Fit();

    float _radius = 497;                 ///< Of the dome as it was modelled.
    float _farPlaneScalePercent = 0.8f;  ///< The share of the camera's sight at which it stands.
    float _scaleYWeight = 1;             ///< 0 keeps its height; 1 scales that like its width.

    Weak<Camera> _mainCamera;
    Vector3 _originalScale;
    float _farPlane = 0;
};

}  // namespace race
