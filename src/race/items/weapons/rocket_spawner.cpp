#include "race/items/weapons/rocket_spawner.h"

#include "common/events/static_event_broker.h"
#include "common/pools/pool.h"
#include "engine/core/describe.h"
#include "engine/scene/transform.h"
#include "engine/tasks/wait.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/items/item_tuning.h"
#include "race/items/weapons/rocket_brain.h"

namespace race {

DESCRIBE(RocketSpawnerExtend, FIELD(_rocket), FIELD(_maxDistance), FIELD(_maxAngle));

void RocketSpawnerExtend::WhenEnabled() {
    if (_target->Attachments().Count(&Weak<Attachment>::Is<RocketSpawnerExtend>) > 1) return Detach();

    _target->OnLaunchRocket.Raise();
    StartRoutine(Launch());
}

RocketTarget RocketSpawnerExtend::FindRocketTargetInternal() const {
    if (const auto scripted = Broker().GetRocketTarget(_target->GetTransform()); scripted && scripted->Car)
        return *scripted;
    return QuorUtilGP::FindRocketTargetGeneral(_target->GetTransform(), _target, _maxDistance, _maxAngle);
}

Routine RocketSpawnerExtend::Launch() {
    const auto look = _target->Data().TryGetValue(BlackboardKeys::RocketVisualAttributes);
    const auto target = FindRocketTargetInternal();
    co_await NextFrame();

    const auto rocket = Pool::GetFromPool(look ? look->RocketBrainVFX : _rocket);
    rocket->MyCar = _target;
    rocket->SetTarget(target);
    Broker().OnItemSpawnInScene.Raise(rocket);
    co_await NextFrame();

    if (const auto point = _target->RocketModelTrans) {
        rocket->GetTransform()->SetPositionAndRotation(point->Position(), point->Rotation());
        rocket->GetObject()->SetActive(true);
    }
    co_await NextFrame();
    Detach();
}

}  // namespace race
