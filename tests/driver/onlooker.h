#pragma once

#include <map>
#include <optional>
#include <string>

#include "app/layer.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/gui/graphics/visible_graphics.h"
#include "engine/scene/component.h"

namespace driver {

using namespace app;

/// Watches the game from scene to scene, and logs an error for each blemish that a player would notice: a text that
/// does not fit or is a term's key, a picture that is missing, and a jump of the camera during a race.
class Onlooker : public Component {
public:
    static void Join();

private:
    struct Pose {
        Vector3 Camera;
        Vector3 CameraStep;
        Quaternion Rotation;
        Vector3 Car;
        Quaternion CarRotation;
    };

    void EachFrame() override;
    void LookAtScreen();
    void WatchCamera();

    VisibleGraphics _visible;
    std::map<std::string, int> _sightings;  ///< How many looks in a row have shown each blemish.
    float _untilNextLook = 0;

    Weak<VirtualCamera> _liveCamera;
    std::optional<Pose> _lastPose;
    float _cameraExcusedUntil = 0;
};

}  // namespace driver
