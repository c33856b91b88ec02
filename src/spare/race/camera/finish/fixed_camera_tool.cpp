/*
 * Watches a car by moving one camera between fixed points. While the state is None, each frame
 * looks for a point that sees the car; while it is Fixed, the camera keeps turning to the car
 * until that point loses it. Nothing happens before SetCarTargets has given a car.
 */
#include "spare/race/camera/finish/fixed_camera_tool.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "race/camera/camera_priorities.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(FixedCameraTool, FIELD(_virutalCameras), FIELD(_fixedCAMPoints), FIELD(_cars), FIELD(_zoom),
         METHOD(SetCarTargets), METHOD(ChangeCamera), METHOD(TriggerZoomEffect));

void FixedCameraTool::SetCarTargets(Weak<BaseCarController> car) {
    _currentCar = car;
    _virutalCameras->SetPriority(CameraPriority::Finish);
}

void FixedCameraTool::ChangeCamera() {
    // Only the priority changes; the car and the state are kept, so LateInFrame goes on watching.
    _virutalCameras->SetPriority(CameraPriority::Released);
}

void FixedCameraTool::WhenDisabled() {
    Current() = nullptr;
    // Listeners are dropped here and have to subscribe again if the tool is enabled later.
    OnChangeCAMToolState.RemoveAll();
    _zoom.Stop();
}

void FixedCameraTool::LateInFrame() {
    if (!_currentCar) return;

    const Vector3 car = _currentCar->GetTransform()->Position();
    if (_state == EndCameraToolState::None) return TakePointThatSees(car);

    _virutalCameras->GetTransform()->LookAt(car);
    if (!_currentPoint.HasLost(car)) return;

    _virutalCameras->SetPriority(CameraPriority::Driving);
    // The search for another point begins on the next frame.
    ChangeStateHandle(EndCameraToolState::None);
}

void FixedCameraTool::TakePointThatSees(Vector3 car) {
    const auto point = std::find_if(_fixedCAMPoints.rbegin(), _fixedCAMPoints.rend(),
                                    [&](const FixedCAMPoint& each) { return each.Sees(car); });
    // With no point in range, the camera and the state stay as they are.
    if (point == _fixedCAMPoints.rend()) return;

    _currentPoint = *point;
    _virutalCameras->GetTransform()->SetPosition(point->Trans->Position());
    _virutalCameras->GetTransform()->LookAt(car);
    _virutalCameras->SetPriority(CameraPriority::AboveFinish);
    ChangeStateHandle(EndCameraToolState::Fixed);
}

void FixedCameraTool::ChangeStateHandle(EndCameraToolState state) {
    if (state == EndCameraToolState::Fixed) TriggerZoomEffect();
    // Stored before the event is raised, so a listener that reads CurrentCAMState sees the new
    // state.
    _state = state;
    OnChangeCAMToolState.Raise(state);
}

}  // namespace race
