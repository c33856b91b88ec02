#pragma once

#include "engine/render/camera.h"
#include "menu/showroom/avatar/character.h"

namespace menu {

/// A camera that joysticks can turn.
class IShowRoomCamera : public Component {
public:
    /// From now on it follows that avatar.
    virtual void Setup(Weak<ShowRoom_CharacterBaseController> characterController) = 0;

    Weak<JoystickTorvic> MoveJoyStick, CamJoyStick;
};

class ShowRoom_CameraBaseController : public IShowRoomCamera {
public:
    virtual void SetDefaultAngle() = 0;
    /// From 0, the nearest, to 1.
    virtual void ZoomValueChange(float value) = 0;

    Weak<engine::Camera> Camera;
    Weak<Transform> MyTrans;  ///< The camera's. The avatar's joystick is relative to it.
};

/// How the camera stands to the avatar while the screen is held one way. Degrees and metres.
struct ShowRoomCameraValuesPreset {
    DESCRIBED(ShowRoomCameraValuesPreset);

    float FOV = 0;
    float CameraDistanceChangeWhenWalk = 0;
    float CameraDistanceChangeWhenRun = 0;
    Vector2 LimitXAngle;    ///< The lowest and the highest pitch.
    Vector2 LimitDistance;  ///< At zoom 0 and at zoom 1.
    Vector3 LookatOffset;   ///< From the avatar's feet.
    float StartXAngleValue = 0;
    float StartCameraDistanceOffsetValue = 0;  ///< A zoom value.
};

/// Orbits the avatar, further off while it runs, and stays on this side of walls.
class ShowRoom_Camera : public ShowRoom_CameraBaseController {
public:
    DESCRIBED(ShowRoom_Camera);

    void Setup(Weak<ShowRoom_CharacterBaseController> characterController) override;
    void SetDefaultAngle() override;
    void ZoomValueChange(float value) override;

private:
    void WhenCreated() override;
    void WhenStarted() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void WhenDestroyed() override;
    void EachFrame() override;
    void LateInFrame() override;
    void EachPhysicsStep() override;

    void ActiveCharacterCamera(bool isOn);
    void ChangeCameraStateDistance(CharacterMovementState state);
    void ApplyCameraStats(const ShowRoomCameraValuesPreset& preset);
    void SetCameraOnChangeScreenOrientation();
    void UpdateCameraPosition();
    bool IsFollowing() const { return target && _moveController; }

    ShowRoomCameraValuesPreset PortraitCameraValuesPreset, LandscapeCameraValuesPreset, CurrentCameraPreset;
    LayerMask _colliderMasks = LayerMask::All();
    Vector3 lookatOffset;
    Vector2 _defaultCameraAngle{10, 250};  ///< Pitch and yaw.
    float rotationSpeed = 2;
    float smoothSpeed = 5;  ///< Of the swing behind the avatar.

    Weak<ICharacterMoveable> _moveController;
    Weak<Transform> target;
    float height = 5;
    float distance = 5;
    float distanceWhenIdle = 5, distanceWhenWalk = 5, distanceWhenRun = 5;
    float currentYAngle = 0, currentXAngle = 0;
    float targetYAngle = 0;
    bool _isUpdateRotate = false;

    // The way to another distance, in seconds.
    float _targetDistance = 0;
    float _currentTime = 0;
    float _lerpDuration = 1;
};

/// Sets up a camera once.
class ShowRoom_CameraQualitySetting : public Component {
public:
    DESCRIBED(ShowRoom_CameraQualitySetting);

private:
    void WhenCreated() override;

    Weak<Camera> _camera;
    float _nearPlane = 0.5f;
    float _farPlane = 500;
    float _fieldOfView = 80;
};

}  // namespace menu
