#pragma once

#include "race/camera/finish/finish_camera_modes.h"

namespace race {

/// Removes a camera that is there only for setting the finish cameras up.
class FinishCameraPreviewer : public Component {
public:
    DESCRIBED(FinishCameraPreviewer);

private:
    void WhenStarted() override { Destroy(_setupCamera); }

    Weak<SceneObject> _setupCamera;
};

}  // namespace race
