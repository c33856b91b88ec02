#pragma once

#include <vector>

#include "engine/animation/ease.h"
#include "engine/cameras/virtual_camera.h"

namespace engine {

class Camera;

/// Makes the real camera of its object show the foremost virtual camera, or a playing timeline's shot, and blends when
/// that changes. It works after the late callbacks. With no virtual camera it leaves the real one alone.
class CameraBrain : public Component {
public:
    DESCRIBED(CameraBrain);

    /// The first enabled one.
    static Weak<CameraBrain> Active();

    /// The camera that it shows or is blending to; before its first frame, the one that it is about to show.
    Weak<VirtualCamera> LiveCamera() const;
    bool IsBlending() const { return _layers.size() > 1; }

    float BlendSeconds = 1;  ///< 0 cuts.
    Ease BlendEase = Ease::InOutSine;
    bool UnscaledTime = false;

private:
    friend class CameraRigs;

    /// A camera that fades in over those before it. One that has been destroyed keeps its last pose.
    struct Layer {
        CameraPose BlendFrom(const CameraPose& before, float t);

        Weak<VirtualCamera> Source;
        CameraPose Pose;
        float Seconds = 0;
        float Elapsed = 0;
        float Swing = 0;  ///< Degrees. It goes on from frame to frame, so that half a turn doesn't change sides.
    };

    void WhenEnabled() override;
    void WhenDisabled() override;

    void Drive();
    void ChooseCamera();

    Weak<Camera> _camera;
    std::vector<Layer> _layers;
};

}  // namespace engine
