#include "race/items/field/spike_mine.h"

#include "common/components/game_layers.h"
#include "common/pools/pool.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/physics/collider.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/transform.h"
#include "race/audio/item_sounds.h"
#include "race/blackboard/game_world.h"
#include "race/items/item_hits.h"
#include "race/items/item_tuning.h"
#include "race/track/road_below.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(SpikeItemController, FIELD(_meshes), FIELD(_mineEffect), FIELD(_explosionSource), FIELD(delayActive),
         FIELD(AddToRadiusCheck));
DESCRIBE(SpikeSpawner, FIELD(model), FIELD(dropObject), FIELD(timeDropMineToGround));

void SpikeItemController::Interact(Weak<BaseCarController> vehicle) {
    if (_stage == Stage::Armed && !IsExcluded(vehicle) && CanBeHit(*vehicle, MultiplayerInteractType::Spike)) Explode();
}

void SpikeItemController::Explode() {
    Physics::OverlapSphere(_results, GetTransform()->Position(), ColliderRadius() + AddToRadiusCheck,
                           {GameLayers::CarMask});
    for (const auto& collider : _results) {
        if (const auto car = collider->FindInParents<BaseCarController>()) FieldHazard::Interact(car);
    }
    ExplodeVisual();
}

void SpikeItemController::ExplodeVisual() {
    if (_stage == Stage::Exploded) return;

    EnterStage(Stage::Exploded);
    _timer = 0;
    SpawnEffect(_explosionSource, GetTransform()->Position(), GetTransform()->Rotation());
    ItemSoundSlots::Instance().OnCue.Raise(ItemSoundType::MineExplode, GetTransform()->Position());
}

void SpikeItemController::Vacuum(Weak<Transform>) {
    constexpr float sinkSeconds = 0.5f;
    EnterStage(Stage::Sucked);
    Tweens::Move(GetTransform(), GetTransform()->Position() + Vectors::Down, sinkSeconds).OnComplete(Bind(this, [this] {
        Remove();
    }));
}

void SpikeItemController::WhenCreated() {
    FieldHazard::WhenCreated();
    _radiusOriginal = ColliderRadius();
}

void SpikeItemController::Begin() {
    _sparesOwner = true;
    EnterStage(Stage::Placed);
    if (!_owner) return;

    const auto tuning = _owner->Data().TryGetValue(BlackboardKeys::SpikeAttributes);
    if (const auto capsule = _collider.As<CapsuleCollider>())
        capsule->SetRadius(_radiusOriginal * (tuning ? tuning->RadiusActive : 1));
    if (const auto look = _owner->Data().TryGetValue(BlackboardKeys::SpikeVisualAttributes)) {
        _explosionSource = look->ExplosionVFX;
        for (const auto& mesh : _meshes) mesh->SetSharedMaterial(look->MaterialVFX);
    }
}

void SpikeItemController::Tick(float dt) {
    constexpr float ownerGraceSeconds = 0.5f;
    // Online, a hit that another client has seen may still have to find it.
    const float vanishSeconds = GameStatic::Network() == GameMode::PvP ? 2 : 0.15f;
    _timer += dt;
    if (_stage == Stage::Exploded && _timer > vanishSeconds) return Remove();

    if (_stage == Stage::Placed && _timer >= delayActive) EnterStage(Stage::Armed);
    if (_timer >= ownerGraceSeconds && std::exchange(_sparesOwner, false)) _excludeCars.clear();
}

void SpikeItemController::EnterStage(Stage stage) {
    _stage = stage;
    _collider->SetEnabled(stage == Stage::Armed);
    _mineEffect->SetActive(stage == Stage::Armed);
    for (const auto& mesh : _meshes) mesh->SetEnabled(stage != Stage::Exploded);
}

float SpikeItemController::ColliderRadius() const {
    constexpr float otherShapes = 4;
    if (const auto capsule = _collider.As<CapsuleCollider>()) return capsule->Radius();
    if (const auto sphere = _collider.As<SphereCollider>()) return sphere->Radius();
    return otherShapes;
}

void SpikeSpawner::Begin() {
    constexpr float reach = 20;
    _mineStartPosition = _target->MineHolderPos->Position();
    _mineStartRotation = _target->MineHolderPos->Rotation();
    const auto road = RoadBelow(_mineStartPosition, reach);
    if (!road) return Detach();

    _target->OnDropSpike.Raise();
    _mineEndPosition = road->Point;
    _mineEndRotation = _target->Projector().Rotation();
    _mineEndDistance = DropDistance(*_target, road->Point, 0.5f);
    _timer = timeDropMineToGround;

    GetTransform()->SetPositionAndRotation(_mineStartPosition, _mineStartRotation);
    _fakeMine.Show(model, this);
    const auto look = _target->Data().TryGetValue(BlackboardKeys::SpikeVisualAttributes);
    const auto mesh = _fakeMine.Instance()->FindInChildren<MeshRenderer>();
    if (look && mesh) mesh->SetSharedMaterial(look->MaterialVFX);
}

void SpikeSpawner::Tick(float dt) {
    if ((_timer -= dt) <= 0) {
        SpawnRealMine();
        return Detach();
    }
    const float left = _timer / timeDropMineToGround;
    GetTransform()->SetPositionAndRotation(Lerp(_mineEndPosition, _mineStartPosition, left),
                                           Lerp(_mineEndRotation, _mineStartRotation, left));
}

void SpikeSpawner::SpawnRealMine() const {
    GameWorld::Data().SetValue(BlackboardKeys::SpikeDistanceOnPath, _mineEndDistance);
    const auto mine = Pool::GetFromPool(dropObject);
    mine->GetTransform()->SetPositionAndRotation(_mineEndPosition, _mineEndRotation);
    mine->Deploy(_target);
}

}  // namespace race
