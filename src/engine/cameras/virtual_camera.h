#pragma once

#include <optional>
#include <span>

#include "engine/math/rotation.h"
#include "engine/scene/transform.h"

namespace engine {

/// Where a camera stands and what lens it has.
struct CameraPose {
    Vector3 Position;
    Quaternion Rotation;
    float FieldOfView = 60;
    float Near = 0.3f;
    float Far = 1000;
};

CameraPose Lerp(const CameraPose& from, const CameraPose& to, float t);

/// A shake that is laid over a pose, along and about the camera's own axes.
struct CameraJolt {
    Vector3 Shift;
    Vector3 Degrees;
};

/// The share of the way that is covered in `seconds` by something that lags about `lag` seconds behind.
float DampedShare(float lag, float seconds);

class VirtualCamera;

/// On the object of a virtual camera: decides where it stands.
class ICameraBody {
public:
    /// `seconds` is infinite when the camera has just come on, so that nothing lags.
    virtual Vector3 PlaceCamera(const VirtualCamera& camera, float seconds) = 0;

protected:
    ~ICameraBody() = default;
};

/// A viewpoint that the real camera may take; see `CameraBrain`. It is where its object is. While it is being shown, a
/// body (`CameraFollow`, `CameraDolly`) moves that object, `LookAt` turns it, and noise and impulses shake the picture.
class VirtualCamera : public Component {
public:
    DESCRIBED(VirtualCamera);

    /// The enabled one of highest priority. Among equals, the last to have been enabled or given another priority.
    static Weak<VirtualCamera> Foremost();

    int Priority() const { return _priority; }
    void SetPriority(int priority);

    /// For the brain, once a frame: moves the object, and gives what the camera sees.
    CameraPose Advance(float seconds);

    float FieldOfView = 60;  ///< Vertical, in degrees.
    float Near = 0.3f;
    float Far = 1000;
    float Roll = 0;  ///< Degrees about the line of sight.

    Weak<Transform> Follow;  ///< For the body.
    Weak<Transform> LookAt;
    Vector3 LookAtOffset;  ///< Along the target's own axes.
    float AimLag = 0;      ///< Seconds.

    float ImpulseGain = 1;
    std::optional<float> BlendSeconds;  ///< Of the blend to this camera, in place of the brain's.
    bool CutsAway = false;              ///< No other camera blends from this one.
    /// What the blend to this camera swings round. It stays in the picture when both cameras see it.
    Weak<Transform> BlendAround;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void Aim(float seconds);

    int _priority = 10;
    int _lastFrame = -2;  ///< The frame in which it was last advanced.
    CameraPose _pose;
};

}  // namespace engine
