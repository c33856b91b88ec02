#include "race/items/item_effects.h"

#include "common/pools/pool.h"
#include "engine/scene/transform.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

Weak<SceneObject> SpawnEffect(Weak<SceneObject> effect, Vector3 position, Quaternion rotation) {
    if (!effect) return nullptr;

    const auto instance = Pool::GetFromPool(effect);
    instance->SetParent(nullptr, Keep::LocalPose);
    instance->GetTransform()->SetPositionAndRotation(position, rotation);
    instance->SetActive(true);
    return instance;
}

Weak<SceneObject> SpawnEffectOn(Weak<SceneObject> effect, Weak<SceneMember> parent) {
    if (!effect || !parent) return nullptr;

    const auto instance = Pool::GetFromPool(effect);
    instance->SetParent(parent, Keep::LocalPose);
    instance->GetTransform()->SetLocalPosition(Vectors::Zero);
    instance->GetTransform()->SetLocalRotation(NoRotation);
    instance->SetActive(true);
    return instance;
}

void HeldEffect::Show(Weak<SceneObject> effect, Weak<SceneMember> parent) {
    Hide();
    _instance = SpawnEffectOn(effect, parent);
}

void HeldEffect::Hide() {
    const auto instance = std::exchange(_instance, nullptr);
    if (!instance) return;

    instance->SetActive(false);
    if (Pool::IsReleasedPool(instance)) Pool::ReturnToPool(instance);
}

void FollowCar(const Component& follower, Weak<BaseCarController> car) {
    if (!car) return;

    const auto pose = car->GetTransform();
    follower.GetTransform()->SetPositionAndRotation(pose->Position(), pose->Rotation());
}

}  // namespace race
