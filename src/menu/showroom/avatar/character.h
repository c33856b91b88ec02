#pragma once

#include "engine/animation/animator.h"
#include "engine/audio/audio_source.h"
#include "engine/physics/capsule_controller.h"
#include "menu/showroom/avatar/joystick.h"

namespace menu {

class ShowRoom_CameraBaseController;

enum class CharacterMovementState { Idling, Walking, Sprinting };

/// How the camera follows the avatar's turns.
enum class ControlMethod {
    OneTouch,   ///< It swings round behind the avatar by itself.
    TwoTouchs,  ///< Only the second joystick turns it.
    None,       ///< The avatar does not turn.
};

/// The figures of the avatar, of which the showroom's owner has chosen one.
class ShowRoom_CharacterModel : public Component {
public:
    DESCRIBED(ShowRoom_CharacterModel);

    /// Puts it on that object.
    void SetUp(Weak<Transform> parent);
    /// Shows the figure that the owner of the showroom in view has chosen.
    void ShowOwnersFigure();

    Weak<engine::Animator> Animator;  ///< Of the figure that is shown.
    Weak<SceneObject> Model;
    Weak<CapsuleController> CharacterController;

private:
    Weak<engine::Animator> _male, _female;
};

/// Decides where the avatar turns and how fast it goes.
class ICharacterMoveable : public Component {
public:
    /// Takes over the model and the camera of the avatar's controller.
    virtual void SetControl() = 0;

    float CurrentSpeed = 0;
    Action<CharacterMovementState> OnChangeMoveState;
    Weak<JoystickTorvic> MoveJoyStick;
    Vector2 DirectionValue;
    ControlMethod CurrentControlMethod = ControlMethod::OneTouch;
    CharacterMovementState CurrentMoveState = CharacterMovementState::Idling;
};

/// Tells the avatar's animation, which carries it, how fast to go.
class ICharacterRootmotionMoveable : public Component {
public:
    virtual void SetAnimator(Weak<engine::Animator> animator) = 0;
    /// 0.5 is a full walk, 1 a full run.
    virtual void OnRootMoveAnim(float speed) = 0;

    Weak<engine::Animator> Animator;
};

/// Who can be given another avatar.
class ISetCharacter : public Component {
public:
    virtual void SetCharacter(Weak<ShowRoom_CharacterModel> model) = 0;

    Weak<ShowRoom_CharacterModel> CharacterModel;
};

/// The avatar as the scene holds it. Its model comes later, and walks below it.
class ShowRoom_CharacterBaseController : public ISetCharacter {
public:
    Weak<ShowRoom_CameraBaseController> CameraController;
    Weak<ICharacterMoveable> MoveController;
    Weak<ICharacterRootmotionMoveable> RootmotionMove;
};

class ShowRoom_CharacterController : public ShowRoom_CharacterBaseController {
public:
    DESCRIBED(ShowRoom_CharacterController);

    void SetCharacter(Weak<ShowRoom_CharacterModel> model) override;

private:
    void WhenCreated() override;
    void WhenDestroyed() override;
    void FollowChoice();
};

class ShowRoom_CharactorAnimator : public ICharacterRootmotionMoveable {
public:
    DESCRIBED(ShowRoom_CharactorAnimator);

    void SetAnimator(Weak<engine::Animator> animator) override;
    void OnRootMoveAnim(float speed) override;
};

/// Plays its clips in turn. The steps of the animation call it.
class ShowRoom_CharacterSound : public Component {
public:
    DESCRIBED(ShowRoom_CharacterSound);

    void PlaySound();

private:
    Weak<AudioSource> _audioSource;
    std::vector<Weak<AudioClip>> _soundClip;
    std::size_t _currentIndex = 0;
};

}  // namespace menu
