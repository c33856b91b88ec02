#pragma once

#include "engine/scene/transform.h"
#include "race/layer.h"

namespace race {

/// Grows its object from nothing each time that it is switched on.
class ScaleItemController : public Component {
public:
    DESCRIBED(ScaleItemController);

private:
    void WhenCreated() override { _defaultScale = GetTransform()->LocalScale(); }
    void WhenEnabled() override;
    Routine ScaleObject();

    float _maxScale = 7;      ///< Times its size in the scene.
    float _timeScale = 0.2f;  ///< Seconds of growth.
    Vector3 _defaultScale;
};

}  // namespace race
