#include "race/camera/finish/finish_camera.h"

#include "engine/core/describe.h"
#include "race/camera/cutscene/dolly_track_info.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(FinishCamera, FIELD(StateController), FIELD(DynamicCamera), FIELD(RotateCamera), FIELD(FollowingCamera),
         FIELD(FixedCamera), FIELD(_sectionParent).Optional(), METHOD(OnCarFinish), METHOD(FollowNextCar),
         METHOD(HandleCarFinish));

void FinishCamera::StartFinishCam(Weak<BaseCarController> car, std::vector<Weak<BaseCarController>> cars) {
    _cars = std::move(cars);
    for (const auto& each : _cars) {
        if (each && each->IsPlayerCar) each->OnStartDrift += Bind(RotateCamera, &FinishCamera_Rotate::StartDriftRota);
    }
    RotateCamera->OnRotateCompleted = Bind(this, &FinishCamera::HandleNoNextCar);
    HandlePlayerFinish(car);
}

void FinishCamera::OnCarFinish() {
    const auto state = StateController->CurrentState();
    if (state == EndCameraState::Fixed || state == EndCameraState::Follow)
        StateController->ChangeCameraState(EndCameraState::Rotate);
}

void FinishCamera::FollowNextCar() {
    if (const auto next = GetNextCar()) return HandleCarFinish(next);
    HandleNoNextCar();
}

void FinishCamera::HandlePlayerFinish(Weak<BaseCarController> car) {
    _currentCar = car;
    Show(car, EndCameraState::Rotate);
}

void FinishCamera::HandleNoNextCar() {
    BehindTransition(Bind(this, &FinishCamera::StartFlights));
}

void FinishCamera::StartFlights() {
    if (_sectionParent && _currentCar) MountOn(*_sectionParent, _currentCar->GetTransform(), Vectors::Zero);
    StateController->ChangeCameraState(EndCameraState::Dynamic);
}

void FinishCamera::Show(Weak<BaseCarController> car, EndCameraState state) {
    FollowingCamera->SetCarTarget(car);
    RotateCamera->SetCarTarget(car);
    StateController->ChangeCameraState(state);
}

}  // namespace race
