#pragma once

#include <vector>

#include "engine/gui/graphics/image.h"
#include "engine/render/camera.h"
#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "race/layer.h"

namespace race {

/// A camera that follows a target from above. It shows nothing until shortly after it has been given one.
class MiniMapCamera : public Component {
public:
    DESCRIBED(MiniMapCamera);

    void Init(Weak<Transform> target);

private:
    void WhenCreated() override;
    void LateInFrame() override;
    Vector3 WantedPosition() const;
    void LookAhead();

    Weak<Camera> _camera;
    float _distance = 20;
    float _height = 60;
    float _smoothTime = 0.2f;
    float _rotateX = 20;  ///< How many metres ahead of the target it looks.

    Weak<Transform> _target;
    float _farCam = 0;
    Vector3 _currentV;
};

/// Tints a stack of arrows.
class ArrowStackUIController : public Component {
public:
    DESCRIBED(ArrowStackUIController);

    void SetColorAll(Color newColor);

private:
    std::vector<Weak<Image>> Arrows;
};

}  // namespace race
