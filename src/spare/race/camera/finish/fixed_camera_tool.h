#pragma once

#include <vector>

#include "common/components/singleton.h"
#include "race/camera/finish/car_watching.h"

namespace race {

/// Watches one car from fixed points, with a short zoom, whenever it is within the range of one.
class FixedCameraTool : public SingleInstance<FixedCameraTool> {
public:
    DESCRIBED(FixedCameraTool);

    enum class EndCameraToolState { None, Fixed };

    void SetCarTargets(Weak<BaseCarController> car);
    /// Gives way to the driving camera.
    void ChangeCamera();
    Weak<BaseCarController> GetNextCar() const { return LeadingRacer(_cars, true); }
    void TriggerZoomEffect() { _zoom.Play(_virutalCameras, Ease::Linear); }
    EndCameraToolState CurrentCAMState() const { return _state; }

    Event<EndCameraToolState> OnChangeCAMToolState;

private:
    void WhenCreated() override { Current() = this; }
    void WhenDisabled() override;
    void LateInFrame() override;

    void TakePointThatSees(Vector3 car);
    void ChangeStateHandle(EndCameraToolState state);

    Weak<VirtualCamera> _virutalCameras;
    std::vector<FixedCAMPoint> _fixedCAMPoints;  ///< Of several that see the car, the last is taken.
    std::vector<Weak<BaseCarController>> _cars;
    PassingZoom _zoom;

    Weak<BaseCarController> _currentCar;
    FixedCAMPoint _currentPoint;
    EndCameraToolState _state = EndCameraToolState::None;
};

}  // namespace race
