#include "race/items/field/electric_storm.h"

#include "common/pools/pool.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/effects/particle_system.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/transform.h"
#include "engine/tasks/wait.h"
#include "race/audio/item_sounds.h"
#include "race/blackboard/game_world.h"
#include "race/effects/shader_id_lib.h"
#include "race/items/item_tuning.h"
#include "race/track/road_below.h"

namespace race {

DESCRIBE(ElectricStormController, FIELD(_lifeTime), FIELD(_expandDuration), FIELD(_scaleByLevel), FIELD(_stormRendere),
         FIELD(_rimRenderer), FIELD(_haloParticleSystem), FIELD(_electricSparks), FIELD(_centerMagnet));
DESCRIBE(ElectricStormSpawner, FIELD(_stormController));

void ElectricStormController::MultiplayerInteract(Weak<BaseCarController> vehicle) {
    ItemSoundSlots::Instance().OnCue.Raise(ItemSoundType::StormCollideWithObject, GetTransform()->Position());
    FieldHazard::MultiplayerInteract(vehicle);
}

void ElectricStormController::Vacuum(Weak<Transform> suckingPoint) {
    constexpr float shrinkSeconds = 0.2f;
    _collider->SetEnabled(false);
    Tweens::Scale(GetTransform(), 0.0f, shrinkSeconds).OnComplete(Bind(this, [this] { Remove(); }));
    StartRoutine(DriftTo(suckingPoint));
}

void ElectricStormController::Begin() {
    _activated = false;
    _collider->SetEnabled(false);
    GetTransform()->SetLocalScale(Vectors::Zero);
    ItemSoundSlots::Instance().OnCue.Raise(ItemSoundType::ElectricBallActive, GetTransform()->Position());
    if (!_owner) return;

    if (const auto tuning = _owner->Data().TryGetValue(BlackboardKeys::ElectricstormAttributes)) {
        _lifeTime = tuning->TimeActive;
        _scaleByLevel = tuning->RadiusActive;
    } else {
        Log::Error("Electric Storm Attributes not found");
    }
    if (const auto look = _owner->Data().TryGetValue(BlackboardKeys::ElectricstormVisualAttributes)) Dress(*look);
}

void ElectricStormController::Tick(float dt) {
    _timer += dt;
    if (_activated) {
        if (_timer >= _lifeTime) Remove();
        return;
    }
    _activated = _timer >= _expandDuration;
    GetTransform()->SetLocalScale(_localScale * (_scaleByLevel * (_activated ? 1 : _timer / _expandDuration)));
    _collider->SetEnabled(_activated);
}

void ElectricStormController::Dress(const ElectricStormAttributesVS& look) {
    _stormRendere->SetSharedMaterial(look.elMaterialParent);
    _rimRenderer->GetObject()->SetActive(look.enableRim);
    _rimRenderer->SetSharedMaterial(look.elMaterialRim);
    _haloParticleSystem->Tint = Gradient(look.haloColor, look.haloColor);
    _centerMagnet->SetSharedMaterial(look.centerMagnetMat);
    for (const auto& sparks : _electricSparks) {
        sparks->MaxParticles = look.rayCount / static_cast<int>(_electricSparks.size());
        sparks->SetSharedMaterial(look.electricSparkMat);
        sparks->Overrides().SetVector(ShaderIDLib::MagentCenter, Vector4(GetTransform()->Position(), 0));
        sparks->Overrides().SetFloat(ShaderIDLib::MaskDistanceOS, _localScale.y * _scaleByLevel * 0.5f);
    }
}

Routine ElectricStormController::DriftTo(Weak<Transform> suckingPoint) {
    constexpr float travelSeconds = 0.5f;
    const Vector3 start = GetTransform()->Position();
    for (float elapsed = 0; suckingPoint; elapsed += Time::Delta()) {
        GetTransform()->SetPosition(Lerp(start, suckingPoint->Position(), elapsed / travelSeconds));
        co_await NextFrame();
    }
}

void ElectricStormSpawner::Act() {
    constexpr float reach = 20;
    const auto car = _target->GetTransform();
    const auto road = RoadBelow(car->Position() + Vectors::Up * 2.0f, reach);
    if (!road) return Log::Warning("Can't find road to spawn storm");

    GameWorld::Data().SetValue(BlackboardKeys::ElectricstormDistanceOnPath, DropDistance(*_target, road->Point, 1));
    const auto dome = Pool::GetFromPool(_stormController);
    dome->GetTransform()->SetPositionAndRotation(road->Point, LookRotation(car->Forward(), road->Normal));
    dome->Deploy(_target);
}

}  // namespace race
