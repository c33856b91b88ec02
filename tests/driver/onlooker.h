#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "app/layer.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/gui/graphics/visible_graphics.h"
#include "engine/scene/component.h"
#include "tests/driver/blemishes.h"

namespace driver {

using namespace app;

/// Watches the game from scene to scene, and logs an error for each blemish that a player would notice: those of
/// "blemishes.h" once they have lasted, and a jump of the camera during a race. It judges the layout whenever the
/// screen has come to rest, and looks only at the camera while the screen has a shape that no phone or tablet has.
class Onlooker : public Component {
public:
    static void Join();

    /// How long a screen has to stand still until all of it has been looked at.
    static constexpr double SecondsToJudge = 2;

private:
    struct Pose {
        Vector3 Camera;
        Vector3 CameraStep;
        Quaternion Rotation;
        Vector3 Car;
        Vector3 CarStep;
        Quaternion CarRotation;
    };

    void EachFrame() override;
    using Sightings = std::map<std::string, int>;  ///< How many looks in a row have shown each blemish.

    /// Logs what has now been found that often in a row.
    static void Note(const std::vector<Blemish>& findings, Sightings& sightings, int countsFrom);
    void WatchLayout();
    void WatchCamera();

    VisibleGraphics _visible;
    std::vector<Weak<Graphic>> _texts;  ///< Those in view. While they stay the same, the screen is at rest.
    int _looksAtRest = 0;
    Sightings _seen;
    Sightings _felt;
    Sightings _laidOut;
    float _untilNextLook = 0;
    float _untilNextTry = 0;

    Weak<VirtualCamera> _liveCamera;
    std::optional<Pose> _lastPose;
    float _cameraExcusedUntil = 0;
};

}  // namespace driver
