#pragma once

#include <vector>

#include "engine/animation/tween.h"
#include "engine/cameras/virtual_camera.h"
#include "race/layer.h"

// What the cameras that watch a car from outside have in common.

namespace race {

class BaseCarController;

/// Of the cars that still race, the one that has come farthest; the earlier one on a tie.
Weak<BaseCarController> LeadingRacer(const std::vector<Weak<BaseCarController>>& cars, bool withPlayer);

struct FollowCameraSettings {
    DESCRIBED(FollowCameraSettings);

    /// A random offset that grows with the speed; zero up to `MinShakeSpeed`.
    Vector3 ShakeAt(float forwardSpeed) const;
    /// Moves the camera smoothly towards an offset from the car, and turns it to the car.
    void Chase(Transform& camera, Vector3 car, Vector3 offset, Vector3& velocity, float seconds) const;
    /// The same at once.
    void Snap(Transform& camera, Vector3 car, Vector3 offset) const;

    float SmoothTime = 0.2f;
    Vector3 LookatOffset{0, 3, 0};  ///< This and the others count along the world's axes.
    Vector3 FollowOffset{0, 4, 0};
    float MinShakeSpeed = 0.01f;
    float MaxShakeSpeed = 0.2f;  ///< Also the shake's greatest radius.
    std::vector<Vector3> FollowOffsets;
    float TransitionOffsetDuration = 2;
    float DelayChangeOffsetTime = 5;
};

/// A place from which a camera watches the cars that come within its range.
struct FixedCAMPoint {
    DESCRIBED(FixedCAMPoint);

    bool Sees(Vector3 car) const { return Trans && Distance(Trans->Position(), car) < MaxLookatDistance; }
    bool HasLost(Vector3 car) const { return Distance(Trans->Position(), car) > MaxLookatDistance; }

    Weak<Transform> Trans;
    float MaxLookatDistance = 0;
};

/// Zooms a camera in, holds it there and zooms it out again.
class PassingZoom {
public:
    DESCRIBED(PassingZoom);

    /// Takes the place of a zoom that is under way.
    void Play(Weak<VirtualCamera> camera, Ease ease);
    void Stop() const { _sequence.Kill(); }

    float NormalFOV = 60;
    float ZoomedInFOV = 40;
    float ZoomInDuration = 0.25f;
    float HoldDuration = 1.5f;
    float ZoomOutDuration = 0.2f;

private:
    Tween _sequence;
};

}  // namespace race
