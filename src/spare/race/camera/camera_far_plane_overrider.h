#pragma once

#include "engine/cameras/virtual_camera.h"
#include "race/layer.h"

namespace race {

/// Sets the far plane of the driving cameras, which must have been created before it.
class CameraFarPlaneOverrider : public Component {
public:
    DESCRIBED(CameraFarPlaneOverrider);

private:
    void WhenCreated() override;

    float _farClipPlane = 600;
};

}  // namespace race
