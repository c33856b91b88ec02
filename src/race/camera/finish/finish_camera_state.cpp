/*
 * Switches the finish view between its cameras so that one runs at a time. The controller gathers
 * the cameras when it is created, sets each up with its virtual camera disabled, and binds itself
 * to their `OnChangeState`, so a running camera can ask for the next one. A change ends the old
 * state before the new one begins. The running camera is updated late in the frame in PvE and by
 * `GameCore` ticks in other modes.
 */
#include "race/camera/finish/finish_camera_state.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/camera/camera_priorities.h"
#include "race/camera/finish/finish_camera.h"
#include "race/vehicle/base_car_controller.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE_ENUM(EndCameraState, None, Follow, Rotate, Dynamic, Fixed);
DESCRIBE(IFinishCamera, FIELD(_virtualCamera));
DESCRIBE(FinishCameraStateController, FIELD(_finishCamera), METHOD(ChangeCameraState));
DESCRIBE(FinishCameraCoroutineRunner);

void IFinishCamera::SetCarTarget(Weak<BaseCarController> car) {
    if (car) _currentCar = car;
}

void IFinishCamera::SetUp() {
    DisableAllCamera();
    GetObject()->SetActive(true);
}

void IFinishCamera::ExitState() {
    DisableAllCamera();
    FinishCameraCoroutineRunner::StopAll();
}

void IFinishCamera::DisableAllCamera() {
    if (_virtualCamera) _virtualCamera->SetEnabled(false);
}

float IFinishCamera::StepSeconds() {
    // Must follow the clock that drives `LateUpdateState`: frames in PvE, ticks otherwise. Mixing
    // them would make the camera move at the wrong speed.
    return GameStatic::Network() == GameMode::PvE ? Time::Delta() : GameCore::DeltaTime();
}

Vector3 IFinishCamera::CarPosition() const {
    // Needs a car from an earlier `SetCarTarget`, since there is no fallback position.
    return _currentCar->GetTransform()->Position();
}

void IFinishCamera::GoLive() {
    _virtualCamera->SetPriority(CameraPriority::Finish);
    _virtualCamera->SetEnabled(true);
}

void FinishCameraStateController::ChangeCameraState(EndCameraState cameraState) {
    // The old state ends first because `ExitState` stops the shared runner. Called after
    // `EnterState`, it would also stop a routine that the new state had just started.
    if (_currentCamera) _currentCamera->ExitState();
    _currentCamera = GetFinishCamera(cameraState);
    if (!_currentCamera) return;

    _currentState = cameraState;
    _currentCamera->EnterState();
}

Weak<IFinishCamera> FinishCameraStateController::GetFinishCamera(EndCameraState cameraState) const {
    const auto found = std::ranges::find(_cameras, cameraState, &IFinishCamera::CameraState);
    return found == _cameras.end() ? nullptr : *found;
}

void FinishCameraStateController::DisableAllCamera() const {
    for (const auto& camera : _cameras) {
        if (camera) camera->DisableAllCamera();
    }
}

void FinishCameraStateController::TickUpdate(float) {
    if (_currentCamera) _currentCamera->LateUpdateState();
}

void FinishCameraStateController::WhenCreated() {
    Current() = this;
    _cameras = {_finishCamera->FollowingCamera, _finishCamera->RotateCamera, _finishCamera->FixedCamera,
                _finishCamera->DynamicCamera};
    for (const auto& camera : _cameras) {
        camera->SetUp();
        camera->OnChangeState = Bind(this, &FinishCameraStateController::ChangeCameraState);
    }
}

void FinishCameraStateController::WhenEnabled() {
    // Stored once so that `WhenDisabled` and `LateInFrame` go by the same choice as the
    // registration here, and the camera is not updated by both clocks.
    _manualUpdate = GameStatic::Network() != GameMode::PvE;
    if (_manualUpdate) GameCore::Add(this);
}

void FinishCameraStateController::WhenDisabled() {
    if (_manualUpdate) GameCore::Remove(this);
}

void FinishCameraStateController::WhenDestroyed() {
    SingleInstance::WhenDestroyed();
    DisableAllCamera();
}

void FinishCameraStateController::LateInFrame() {
    if (!_manualUpdate) TickUpdate(Time::Delta());
}

void FinishCameraCoroutineRunner::StartNew(Routine routine) {
    // The previous routine is stopped first, so two routines do not move cameras at once.
    StopAll();
    if (const auto runner = Instance()) runner->StartRoutine(std::move(routine));
}

void FinishCameraCoroutineRunner::StopAll() {
    if (const auto runner = Instance()) runner->StopRoutines();
}

}  // namespace race
