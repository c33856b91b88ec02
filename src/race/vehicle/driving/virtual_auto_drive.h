#pragma once

#include "common/variables/float_reference.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

class ParkPoint;

class BaseCarAutoDrive : public Component {
public:
    DESCRIBED(BaseCarAutoDrive);
};

/// Drives along a lane while the car's `IsAutoDrive` is set. After the finish it takes a free park point and slides to
/// a stop there.
class VirtualAutoDrive : public BaseCarAutoDrive, public ICore {
public:
    DESCRIBED(VirtualAutoDrive);

    float TargetOffset() const { return _targetOffset; }
    void SetTargetOffset(float offset) { _targetOffset = offset; }
    /// Chooses the lane that the car is in, or is heading for.
    void Refresh();
    void SetParkPoint(Weak<ParkPoint> parkPoint) { _parkPoint = parkPoint; }
    /// Full throttle for that many seconds.
    void SetAutoAccelTimer(float seconds) { _autoAccelTimer = seconds; }

    void TickUpdate(float dt) override;

    Event<> OnEndPark;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    void HandleStateChange();
    void BeginParking();
    void TakeParkPoint();
    void Race(float dt);
    void FollowLane(float dt);
    void Park(float dt);
    TickRoutine DriftToStop(float distance);

    Weak<BaseCarController> _controller;
    VariableReference<float> _autoAccel{1};  ///< The throttle.
    float _autoAccelDelay = 0;               ///< Seconds of full throttle after a boost or manual control.
    float _steerStrength = 1;                ///< From 0: the steering for a heading error, at 55 m/s.
    float AngularSpeed = 60;      ///< A quarter of this is the heading error that gives full steering when parking.
    float _distanceToDrift = 15;  ///< Metres before the park point at which it begins to slide.

    Weak<ParkPoint> _parkPoint;
    float _targetOffset = 0;
    float _autoAccelTimer = 0;
    bool hasParked = false;
    FloatModifier _brake{"auto-drive-brake", FloatStatModify::Override, 0};
};

}  // namespace race
