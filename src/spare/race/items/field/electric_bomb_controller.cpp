#include "spare/race/items/field/electric_bomb_controller.h"

#include "common/components/game_layers.h"
#include "common/pools/pool.h"
#include "engine/core/describe.h"
#include "engine/physics/collision.h"
#include "engine/tasks/wait.h"
#include "race/audio/item_sounds.h"

namespace race {

DESCRIBE(ElectricBombController, FIELD(_collider), FIELD(_rb), FIELD(_stormController));

void ElectricBombController::InitExternal(Weak<BaseCarController> car) {
    _myCar = car;
    ItemSoundSlots::Instance().OnCue.Raise(ItemSoundType::ElectricBallActive, GetTransform()->Position());
    StartRoutine(Release());
}

void ElectricBombController::SetBombActive(bool isActive) {
    constexpr float fuseSeconds = 1;
    _collider->SetEnabled(isActive);
    _collider->SetTrigger(!isActive);
    _rb->SetKinematic(!isActive);
    if (isActive) StartRoutine(SpawnElectricStorm(fuseSeconds));
}

void ElectricBombController::WhenCollisionEntered(const Collision& collision) {
    const int layer = collision.Other->GetObject()->Layer();
    if (layer != GameLayers::Road && layer != GameLayers::Car) return;

    _rb->SetKinematic(true);
    _collider->SetTrigger(true);
    ItemSoundSlots::Instance().OnCue.Raise(ItemSoundType::ElectricBallExplode, GetTransform()->Position());
    StartRoutine(SpawnElectricStorm(layer == GameLayers::Road ? 0.3f : 0.1f));
}

Routine ElectricBombController::Release() {
    co_await WaitSeconds(0.15f);
    GetObject()->SetParent(nullptr);
    GetTransform()->SetPosition(_myCar->StormHolderPos->Position());
    SetBombActive(true);
}

Routine ElectricBombController::SpawnElectricStorm(float timeBeforeExplosion) {
    co_await WaitSeconds(timeBeforeExplosion);
    const auto dome = Pool::GetFromPool(_stormController);
    dome->GetTransform()->SetPositionAndRotation(GetTransform()->Position(), NoRotation);
    dome->Deploy(_myCar);
    GetObject()->SetActive(false);  // This also ends any other fuse.
}

}  // namespace race
