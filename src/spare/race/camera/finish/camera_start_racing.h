#pragma once

#include "race/camera/finish/car_watching.h"

namespace race {

/// A camera that follows one car and another that swings round it once it has finished. Both are inactive until it is
/// given a car.
class CameraStartRacing : public Component {
public:
    DESCRIBED(CameraStartRacing);

    void StartFinishCam(Weak<BaseCarController> car);
    /// If that is still its car, cuts to the side from which a drift at that angle looks best, then swings to the
    /// other.
    void CurrentCarFinish(Weak<BaseCarController> car, float angle);
    void SetNewOffset(Vector3 offset);

    Weak<VirtualCamera> VirtualFollow;
    Weak<VirtualCamera> VirtualRota;
    FollowCameraSettings Following;
    float Height = 2;  ///< Of the orbit.
    float StartRotaAngle = 40;

private:
    void WhenCreated() override;
    void WhenDisabled() override { StopRoutines(); }
    void LateInFrame() override;

    void SetCamerasActive(bool active) const;
    Routine SwingAround(Weak<BaseCarController> car, float fromAngle);
    void Orbit() const;

    Weak<BaseCarController> _currentCar;
    Vector3 _velocity;
    bool _isFinishRace = false;
    float _rotaAngle = 0;  ///< Degrees from straight behind the car.
};

}  // namespace race
