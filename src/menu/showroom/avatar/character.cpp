#include "menu/showroom/avatar/character.h"

#include "engine/core/describe.h"
#include "engine/math/rotation.h"
#include "menu/showroom/avatar/camera.h"
#include "menu/showroom/data/showroom_data_manager.h"
#include "menu/showroom/events.h"

namespace menu {

DESCRIBE(ShowRoom_CharacterModel, FIELD(Model), FIELD(CharacterController), FIELD(_male), FIELD(_female));
DESCRIBE(ShowRoom_CharacterController, FIELD(CameraController));
DESCRIBE(ShowRoom_CharactorAnimator);
DESCRIBE(ShowRoom_CharacterSound, FIELD(_audioSource).Optional(), FIELD(_soundClip), METHOD(PlaySound));

namespace {

constexpr AnimatorId MoveSpeedFactor("MoveSpeedFactor");

SexType SexOfOwner() {
    const auto showRoom = ShowRoomDataManager::ShowRoomData();
    return showRoom && showRoom->CharacterData ? showRoom->CharacterData->SexType : SexType::Male;
}

}  // namespace

void ShowRoom_CharacterModel::ShowOwnersFigure() {
    const bool isMale = SexOfOwner() == SexType::Male;
    Animator = isMale ? _male : _female;
    _male->GetObject()->SetActive(isMale);
    _female->GetObject()->SetActive(!isMale);
}

void ShowRoom_CharacterModel::SetUp(Weak<Transform> parent) {
    ShowOwnersFigure();
    Model->SetParent(parent, Keep::LocalPose);
    Model->GetTransform()->SetLocalPosition(Vectors::Zero);
    Model->GetTransform()->SetLocalRotation(NoRotation);
    Model->SetActive(true);
}

void ShowRoom_CharacterController::WhenCreated() {
    if (!MoveController) MoveController = Find<ICharacterMoveable>();
    if (!RootmotionMove) RootmotionMove = Find<ICharacterRootmotionMoveable>();
    ShowRoomEventManager::OnReloadUI += Bind(this, &ShowRoom_CharacterController::FollowChoice);
}

void ShowRoom_CharacterController::WhenDestroyed() {
    ShowRoomEventManager::OnReloadUI -= Bind(this, &ShowRoom_CharacterController::FollowChoice);
}

void ShowRoom_CharacterController::FollowChoice() {
    if (!CharacterModel) return;

    CharacterModel->ShowOwnersFigure();
    if (RootmotionMove->Animator == CharacterModel->Animator) return;
    RootmotionMove->SetAnimator(CharacterModel->Animator);
    MoveController->SetControl();
}

void ShowRoom_CharacterController::SetCharacter(Weak<ShowRoom_CharacterModel> model) {
    CharacterModel = model;
    if (!model) return;

    model->SetUp(GetTransform());
    RootmotionMove->SetAnimator(model->Animator);
    CameraController->Setup(this);
    MoveController->SetControl();
}

void ShowRoom_CharactorAnimator::SetAnimator(Weak<engine::Animator> animator) {
    Animator = animator;
    OnRootMoveAnim(0);
}

void ShowRoom_CharactorAnimator::OnRootMoveAnim(float speed) {
    if (Animator) Animator->SetFloat(MoveSpeedFactor, speed);
}

void ShowRoom_CharacterSound::PlaySound() {
    _currentIndex = _currentIndex + 1 < _soundClip.size() ? _currentIndex + 1 : 0;
    if (_audioSource && !_soundClip.empty()) _audioSource->PlayOneShot(_soundClip[_currentIndex]);
}

}  // namespace menu
