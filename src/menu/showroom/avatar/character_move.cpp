#include "menu/showroom/avatar/character_move.h"

#include "common/events/channels.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/math/rotation.h"
#include "engine/physics/physics.h"
#include "engine/platform/screen_orientation.h"
#include "menu/showroom/avatar/camera.h"

namespace menu {

DESCRIBE(ShowRoom_CharacterMove, FIELD(_controller), FIELD(characterRotateSpeed), FIELD(SprintingSpeed),
         FIELD(WalkingSpeed), FIELD(SpeedUpAcceleration), FIELD(SlowDownAcceleration), FIELD(aheadCheckDistance),
         FIELD(obstacleLayers), FIELD(aheadCheckRate));
DESCRIBE(ShowRoom_CharacterScreenOrientation, FIELD(_controller));

namespace {

// Lengths of the joystick's direction.
constexpr float LeastWalk = 0.1f;
constexpr float LeastTurn = 0.2f;
constexpr float LeastSprint = 0.5f;

}  // namespace

void ShowRoom_CharacterMove::SetControl() {
    const auto model = _controller->CharacterModel;
    _rootmotionMove = _controller->RootmotionMove;
    _isAnimatorValid = static_cast<bool>(_rootmotionMove->Animator);
    _characterTransform = model->GetTransform();
    _characterController = model->CharacterController;
    _camRota = _controller->CameraController->MyTrans;
}

void ShowRoom_CharacterMove::EachFrame() {
    if (!_characterTransform || !MoveJoyStick) return;

    DirectionValue = MoveJoyStick->DirValue();
    _moveMagnitude = Length(DirectionValue);
    UpdateSpeed();
    UpdateRotation();
    if (_isAnimatorValid) UpdateState();
    CheckAhead();
}

void ShowRoom_CharacterMove::UpdateSpeed() {
    if (isFacingWall) {
        currentMoveSpeed = currentMoveSpeedForAnimator;
    } else {
        const float wanted = CurrentMoveState == CharacterMovementState::Sprinting ? SprintingSpeed
                             : CurrentMoveState == CharacterMovementState::Walking ? WalkingSpeed
                                                                                   : 0;
        const float step = currentMoveSpeed < wanted ? SpeedUpAcceleration : SlowDownAcceleration;
        currentMoveSpeed = Math::MoveTowards(currentMoveSpeed, wanted, step);
    }
    const float real = Dot(_characterController->Velocity(), _characterTransform->Forward());
    const float step = currentMoveSpeedForAnimator < real ? SpeedUpAcceleration : SlowDownAcceleration;
    currentMoveSpeedForAnimator = Math::MoveTowards(currentMoveSpeedForAnimator, real, step);
    CurrentSpeed = currentMoveSpeed;
}

void ShowRoom_CharacterMove::UpdateRotation() {
    if (_moveMagnitude <= LeastTurn || CurrentControlMethod == ControlMethod::None) return;

    // With one finger the camera turns by itself, so a finger that rests must not send the avatar round in circles.
    const bool isSteering = MoveJoyStick->IsThisJoystickInState(JoystickTorvic::JoyStickState::Dragging);
    if (CurrentControlMethod == ControlMethod::TwoTouchs || isSteering) {
        _currentMoveForwardDirection = _camRota->EulerAngles().y;
    }
    const Quaternion target = Euler(0, _currentMoveForwardDirection, 0) *
                              LookRotation(Normalized(Vector3(DirectionValue.x, 0, DirectionValue.y)));
    _characterTransform->SetRotation(
        Slerp(_characterTransform->Rotation(), target, Time::Delta() * characterRotateSpeed));
}

void ShowRoom_CharacterMove::UpdateState() {
    CurrentMoveState = _moveMagnitude > LeastSprint ? CharacterMovementState::Sprinting
                       : _moveMagnitude > LeastWalk ? CharacterMovementState::Walking
                                                    : CharacterMovementState::Idling;
    if (std::exchange(_lastMoveState, CurrentMoveState) != CurrentMoveState && OnChangeMoveState) {
        OnChangeMoveState(CurrentMoveState);
    }
    const float speed = isFacingWall ? currentMoveSpeedForAnimator : currentMoveSpeed;
    const bool isWalking = CurrentMoveState == CharacterMovementState::Walking;
    _rootmotionMove->OnRootMoveAnim(isWalking ? speed * 0.5f / WalkingSpeed : speed / SprintingSpeed);
}

void ShowRoom_CharacterMove::CheckAhead() {
    if (aheadCheckFrameCount++ % aheadCheckRate != 0) return;

    const Ray ahead{_characterTransform->Position() + Vectors::Up, _characterTransform->Forward()};
    isFacingWall = Physics::Raycast(ahead, aheadCheckDistance, {obstacleLayers, Triggers::Ignore}).has_value();
}

void ShowRoom_CharacterScreenOrientation::WhenEnabled() {
    ChannelCenter::AddListener(Channels::OnChangeShowRoomScreenOrientation,
                               Bind(this, &ShowRoom_CharacterScreenOrientation::OnChangeScreenOrientation));
}

void ShowRoom_CharacterScreenOrientation::WhenDisabled() {
    ChannelCenter::RemoveListener(Channels::OnChangeShowRoomScreenOrientation,
                                  Bind(this, &ShowRoom_CharacterScreenOrientation::OnChangeScreenOrientation));
}

void ShowRoom_CharacterScreenOrientation::OnChangeScreenOrientation() {
    // The screen turns in the next frame, so one that is still upright is about to lie on its side.
    const bool wasPortrait = IsPortrait(Screen::Orientation());
    _controller->MoveController->CurrentControlMethod =
        wasPortrait ? ControlMethod::TwoTouchs : ControlMethod::OneTouch;
}

}  // namespace menu
