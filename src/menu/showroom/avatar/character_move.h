#pragma once

#include "menu/showroom/avatar/character.h"

namespace menu {

/// Turns the avatar the way that the joystick points, as the camera sees it, and sets its pace. It never moves the
/// avatar: the animation does.
class ShowRoom_CharacterMove : public ICharacterMoveable {
public:
    DESCRIBED(ShowRoom_CharacterMove);

    void SetControl() override;
    bool IsFacingWall() const { return isFacingWall; }

private:
    void WhenStarted() override { _isAnimatorValid = false; }
    void EachFrame() override;

    void UpdateSpeed();
    void UpdateRotation();
    void UpdateState();
    void CheckAhead();

    Weak<ShowRoom_CharacterBaseController> _controller;
    Weak<ICharacterRootmotionMoveable> _rootmotionMove;
    Weak<Transform> _camRota;
    Weak<CapsuleController> _characterController;
    Weak<Transform> _characterTransform;
    bool _isAnimatorValid = false;

    float characterRotateSpeed = 2.5f;
    // Metres a second, and how much of that is gained or lost in a frame.
    float SprintingSpeed = 5;
    float WalkingSpeed = 2.5f;
    float SpeedUpAcceleration = 0.25f;
    float SlowDownAcceleration = 0.25f;
    float currentMoveSpeed = 0;
    float currentMoveSpeedForAnimator = 0;  ///< Follows the real speed.

    float aheadCheckDistance = 1;
    LayerMask obstacleLayers = LayerMask::All();
    int aheadCheckRate = 3;  ///< In frames.
    int aheadCheckFrameCount = 0;
    bool isFacingWall = false;

    float _currentMoveForwardDirection = 0;  ///< The yaw that the joystick's up stands for.
    float _moveMagnitude = 0;
    CharacterMovementState _lastMoveState = CharacterMovementState::Idling;
};

/// On the avatar: one finger or two, by how the screen is held.
class ShowRoom_CharacterScreenOrientation : public Component {
public:
    DESCRIBED(ShowRoom_CharacterScreenOrientation);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void OnChangeScreenOrientation();

    Weak<ShowRoom_CharacterController> _controller;
};

}  // namespace menu
