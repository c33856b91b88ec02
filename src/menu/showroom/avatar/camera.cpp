#include "menu/showroom/avatar/camera.h"

#include <cmath>

#include "common/console/console_extensions.h"
#include "common/events/channels.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/math/rotation.h"
#include "engine/physics/physics.h"
#include "engine/platform/screen_orientation.h"
#include "menu/showroom/data/screen_orientation_choice.h"
#include "menu/showroom/events.h"
#include "services/user/user_data.h"

namespace menu {

DESCRIBE(ShowRoomCameraValuesPreset, FIELD(FOV), FIELD(CameraDistanceChangeWhenWalk),
         FIELD(CameraDistanceChangeWhenRun), FIELD(LimitXAngle), FIELD(LimitDistance), FIELD(LookatOffset),
         FIELD(StartXAngleValue), FIELD(StartCameraDistanceOffsetValue));
DESCRIBE(ShowRoom_Camera, FIELD(Camera), FIELD(MyTrans), FIELD(PortraitCameraValuesPreset),
         FIELD(LandscapeCameraValuesPreset), FIELD(_colliderMasks), FIELD(lookatOffset), FIELD(_defaultCameraAngle),
         FIELD(rotationSpeed), FIELD(smoothSpeed));
DESCRIBE(ShowRoom_CameraQualitySetting, FIELD(_camera), FIELD(_nearPlane), FIELD(_farPlane), FIELD(_fieldOfView));

namespace {

constexpr float ClearOfWall = 0.1f;
constexpr float SecondsToRest = 2;
constexpr float SecondsToMove = 3;

float GetInOutQuad(float t) {
    return t < 0.5f ? 2 * t * t : (4 - 2 * t) * t - 1;
}

}  // namespace

void ShowRoom_Camera::WhenCreated() {
    height = lookatOffset.y;
    ShowRoomEventManager::ActiveCharacterCamera.Set(Bind(this, &ShowRoom_Camera::ActiveCharacterCamera));
}

void ShowRoom_Camera::WhenStarted() {
    SetDefaultAngle();
    _targetDistance = distanceWhenIdle;
    _currentTime = 0;
    _lerpDuration = SecondsToRest;
}

void ShowRoom_Camera::WhenEnabled() {
    ChannelCenter::AddListener(Channels::OnChangeShowRoomScreenOrientation,
                               Bind(this, &ShowRoom_Camera::SetCameraOnChangeScreenOrientation));
}

void ShowRoom_Camera::WhenDisabled() {
    ChannelCenter::RemoveListener(Channels::OnChangeShowRoomScreenOrientation,
                                  Bind(this, &ShowRoom_Camera::SetCameraOnChangeScreenOrientation));
}

void ShowRoom_Camera::WhenDestroyed() {
    ShowRoomEventManager::ActiveCharacterCamera.Clear();
}

void ShowRoom_Camera::Setup(Weak<ShowRoom_CharacterBaseController> characterController) {
    try {
        target = characterController->CharacterModel->GetTransform();
        _moveController = characterController->MoveController;
        _moveController->OnChangeMoveState = Bind(this, &ShowRoom_Camera::ChangeCameraStateDistance);
    } catch (const std::exception&) {
        ConsoleExtensions::LogFullException();
    }
}

void ShowRoom_Camera::ActiveCharacterCamera(bool isOn) {
    if (Camera) Camera->SetEnabled(isOn);
}

void ShowRoom_Camera::EachFrame() {
    if (!IsFollowing()) return;

    if (CamJoyStick && CamJoyStick->IsOnEnter()) {
        const Vector2 turn = CamJoyStick->DeltaValue() * rotationSpeed * Time::Delta();
        currentYAngle += turn.x;
        currentXAngle =
            Math::Clamp(currentXAngle - turn.y, CurrentCameraPreset.LimitXAngle.x, CurrentCameraPreset.LimitXAngle.y);
    }
    if (MoveJoyStick && MoveJoyStick->IsOnEnter()) {
        targetYAngle = IsPortrait(Screen::Orientation()) ? target->EulerAngles().y : currentYAngle;
    }
    if (_currentTime < _lerpDuration) {
        _currentTime += Time::Delta();
        distance += (_targetDistance - distance) * GetInOutQuad(Math::Clamp01(_currentTime / _lerpDuration));
    }
}

void ShowRoom_Camera::LateInFrame() {
    if (!IsFollowing()) return;

    _isUpdateRotate = _moveController->CurrentMoveState != CharacterMovementState::Idling &&
                      _moveController->CurrentControlMethod == ControlMethod::OneTouch;
    const Vector3 feet = target->Position();
    const Vector3 focus = feet + CurrentCameraPreset.LookatOffset;
    Vector3 wanted = feet - Euler(currentXAngle, currentYAngle, 0) * Vectors::Forward * distance + Vectors::Up * height;
    const Ray sight{focus, Normalized(wanted - focus)};
    if (const auto wall = Physics::Raycast(sight, Distance(wanted, focus), {_colliderMasks, Triggers::Ignore})) {
        wanted = wall->Point + wall->Normal * ClearOfWall;
    }
    MyTrans->SetPosition(wanted);
    MyTrans->LookAt(focus);
}

void ShowRoom_Camera::EachPhysicsStep() {
    if (!_isUpdateRotate) return;

    const float share = Math::Clamp01(std::sin(smoothSpeed * Time::Delta() * Math::Pi * 0.5f));
    currentYAngle += share * Math::DeltaAngle(currentYAngle, targetYAngle);
}

void ShowRoom_Camera::ChangeCameraStateDistance(CharacterMovementState state) {
    switch (state) {
        case CharacterMovementState::Idling: _targetDistance = distanceWhenIdle; break;
        case CharacterMovementState::Walking: _targetDistance = distanceWhenWalk; break;
        case CharacterMovementState::Sprinting: _targetDistance = distanceWhenRun; break;
    }
    _lerpDuration = state == CharacterMovementState::Idling ? SecondsToRest : SecondsToMove;
    _currentTime = 0;
}

void ShowRoom_Camera::ZoomValueChange(float value) {
    const Vector2 limits = CurrentCameraPreset.LimitDistance;
    distance = distanceWhenIdle = Math::Lerp(limits.x, limits.y, value);
    distanceWhenWalk = distanceWhenIdle + CurrentCameraPreset.CameraDistanceChangeWhenWalk;
    distanceWhenRun = distanceWhenIdle + CurrentCameraPreset.CameraDistanceChangeWhenRun;
}

void ShowRoom_Camera::ApplyCameraStats(const ShowRoomCameraValuesPreset& preset) {
    CurrentCameraPreset = preset;
    currentXAngle = preset.StartXAngleValue;
    if (Camera) Camera->FieldOfView = preset.FOV;
    ZoomValueChange(preset.StartCameraDistanceOffsetValue);
}

void ShowRoom_Camera::SetDefaultAngle() {
    currentYAngle = targetYAngle = _defaultCameraAngle.y;
    const bool isPortrait = ScreenOrientationSharedProperties::IsShowroomCurrentlyInPortrait();
    ApplyCameraStats(isPortrait ? PortraitCameraValuesPreset : LandscapeCameraValuesPreset);
    UpdateCameraPosition();
}

void ShowRoom_Camera::SetCameraOnChangeScreenOrientation() {
    // The screen turns in the next frame, so it still reports how it was held.
    ApplyCameraStats(IsPortrait(Screen::Orientation()) ? LandscapeCameraValuesPreset : PortraitCameraValuesPreset);
    UpdateCameraPosition();
}

void ShowRoom_Camera::UpdateCameraPosition() {
    if (target) MyTrans->SetPosition(target->Position() - Vectors::Forward * distance + Vectors::Up * height);
}

void ShowRoom_CameraQualitySetting::WhenCreated() {
    _camera->Near = _nearPlane;
    _camera->Far = _farPlane;
    _camera->FieldOfView = _fieldOfView;
    _camera->Samples = UserData::GetSettingQuality();
}

}  // namespace menu
