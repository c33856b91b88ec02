#include "race/items/field/steal_nitro.h"

#include "common/pools/pool.h"
#include "engine/core/describe.h"
#include "engine/physics/collider.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/transform.h"
#include "race/audio/item_sounds.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/items/item_effects.h"
#include "race/items/item_hits.h"
#include "race/items/item_tuning.h"
#include "race/vehicle/nitro/nitro_tank_attachment.h"

namespace race {

DESCRIBE(StealNitroController, FIELD(_effectUpdatePos), FIELD(_expandDuration));
DESCRIBE(StealNitroSpawner, FIELD(_controller), FIELD(_timeActive));
DESCRIBE(StealNitroAttachment, FIELD(_nitroAmountSteal), FIELD(_stealnitroLeak).Optional());

void StealNitroController::Begin() {
    Follow();
    const auto tuning = _owner->Data().TryGetValue(BlackboardKeys::StealNitroAttributes);
    if (!tuning) return;

    GetTransform()->SetLocalScale(_localScale * Vector3(tuning->RadiusActive, 1, tuning->RadiusActive));
    _collider.As<SphereCollider>()->SetRadius(tuning->RadiusActive);
    _owner->NitroTank->AddNitro(tuning->NitroAmountAdd);
}

void StealNitroController::Tick(float dt) {
    if ((_timer += dt) >= _expandDuration) _collider->SetEnabled(true);
}

void StealNitroController::Follow() const {
    if (!_owner) return;

    FollowCar(*this, _owner);
    _effectUpdatePos->SetPosition(_owner->RocketHolderPos->Position());
}

void StealNitroSpawner::Begin() {
    const auto tuning = _target->Data().TryGetValue(BlackboardKeys::StealNitroAttributes);
    const auto look = _target->Data().TryGetValue(BlackboardKeys::StealNitroVisualAttributes);
    _timer = tuning ? tuning->TimeActive : _timeActive;
    _stealNitroController = Pool::GetFromPool(look ? look->StealNitroEffect : _controller);
    _stealNitroController->Deploy(_target);
    ItemSoundSlots::Instance().OnAbilitySound.Raise(_target, Ability::Identity::StealNitro, true);
}

void StealNitroSpawner::Tick(float dt) {
    if ((_timer -= dt) < 0) Detach();
}

void StealNitroSpawner::End() {
    ItemSoundSlots::Instance().OnAbilitySound.Raise(_target, Ability::Identity::StealNitro, false);
    if (const auto field = std::exchange(_stealNitroController, nullptr)) field->GetObject()->SetActive(false);
}

void StealNitroSpawner::Interrupt() {
    _timer = 0;
    _target->OnInterruptAbility.Raise();
}

void StealNitroAttachment::EachFrame() {
    if (Master && _target) Guarded(Name(), [this] { StealNitro(); });
    Detach();
}

void StealNitroAttachment::StealNitro() {
    ActiveEffect();
    const auto tuning = Master->Data().TryGetValue(BlackboardKeys::StealNitroAttributes);
    const float wanted =
        (tuning ? tuning->NitroAmountSteal : _nitroAmountSteal) * Vulnerability(_target, Ability::Identity::StealNitro);
    const float taken = std::min(_target->NitroTank->Amount(), wanted);
    if (taken < 0) return;

    Master->NitroTank->AddNitroWithoutEffect(taken);
    _target->NitroTank->AddNitroWithoutEffect(-taken);
    Master->OnStealNitroInteractCar.Raise(_target);
}

void StealNitroAttachment::ActiveEffect() {
    const auto look = Master->Data().TryGetValue(BlackboardKeys::StealNitroVisualAttributes);
    const auto leak = SpawnEffectOn(look ? look->StealNitroLeak : _stealnitroLeak, _target->BodyTrans);
    const auto shell = leak ? leak->FindInChildren<MeshRenderer>() : nullptr;
    const auto mesh = _target->Data().GetValue(BlackboardKeys::CarNitroStealLeakCollider);
    if (shell && mesh) shell->SetSharedMesh(mesh);
}

}  // namespace race
