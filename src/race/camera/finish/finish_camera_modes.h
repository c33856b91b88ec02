#pragma once

#include <vector>

#include "race/camera/finish/car_watching.h"
#include "race/camera/finish/finish_camera_state.h"

namespace race {

/// Covers the screen with the race's transition, calls the action behind it and uncovers it. Nothing happens while no
/// screen offers that transition.
void BehindTransition(Action<> action);

/// Chases the player's car while it drifts into its parking place.
class FinishCamera_Rotate : public IFinishCamera {
public:
    DESCRIBED(FinishCamera_Rotate);
    FinishCamera_Rotate() : IFinishCamera(EndCameraState::Rotate) {}

    void EnterState() override;
    void LateUpdateState() override;
    /// For the car's `OnStartDrift`: leads to `OnRotateCompleted` a little after a drift of `time` seconds.
    void StartDriftRota(Vector3 angle, float time);

    float SwitchCarWaitTime = 1;
    float distance = -12;  ///< From the car, along the world's z.
    Action<> OnRotateCompleted;

private:
    Routine WaitOutDrift(float driftTime);

    Vector3 _velocity;
    Vector3 _carPosition;
};

/// A straight flight of the dynamic camera.
struct DynamicSection {
    DESCRIBED(DynamicSection);

    Weak<Transform> StartPoint;
    Weak<Transform> EndPoint;
    Weak<Transform> LookatTarget;
    float SpeedMove = 5;  ///< Units a real second.
    bool IsLookatTarget = true;
    Vector3 DefaultDirection;  ///< Euler angles, for a section that looks at no target.
};

/// Flies its sections in a loop behind the results, changing from one to the next behind the transition.
class FinishCamera_Dynamic : public IFinishCamera {
public:
    DESCRIBED(FinishCamera_Dynamic);
    FinishCamera_Dynamic() : IFinishCamera(EndCameraState::Dynamic) {}

    /// Without sections it stays off.
    void EnterState() override;
    void ChangeNextSectionCam();

    std::vector<DynamicSection> Sections;

private:
    void ChangeVirtualCam(std::size_t section);
    Routine FlySection();
    float CalculateTimeToEndPoint() const;
    void Move();

    std::size_t _section = 0;
};

/// Chases a car that still races, from an offset that changes every few seconds.
class FinishCamera_Follow : public IFinishCamera {
public:
    DESCRIBED(FinishCamera_Follow);
    FinishCamera_Follow() : IFinishCamera(EndCameraState::Follow) {}

    void EnterState() override;
    void LateUpdateState() override;

    /// Another of the settings' offsets than the current one, as far as there is another.
    Vector3 GetRandomOffset();
    void SetNewOffset(Vector3 newOffset);

    FollowCameraSettings Settings;

private:
    Routine ChangeFollowOffset();
    Routine ChangeOffset(Vector3 offset, float duration);

    Vector3 _velocity;
    Vector3 _currentFollowOffset;
    int _currentOffsetIndex = 0;
};

/// Watches a car from a fixed point until it leaves that point's range. The points' objects are active meanwhile.
class FinishCamera_Fixed : public IFinishCamera {
public:
    DESCRIBED(FinishCamera_Fixed);
    FinishCamera_Fixed() : IFinishCamera(EndCameraState::Fixed) {}

    void EnterState() override;
    void LateUpdateState() override;
    void DisableAllCamera() override;

    /// Asks for its own state when a point sees the car, and takes the first that does.
    void CheckOnState(Weak<BaseCarController> car);
    void ZoomTrigger() { Zoom.Play(_virtualCamera, Ease::OutQuad); }

    std::vector<FixedCAMPoint> FixedPoints;
    PassingZoom Zoom;

private:
    void ShowMarkers(bool shown) const;

    FixedCAMPoint _currentPoint;
};

}  // namespace race
