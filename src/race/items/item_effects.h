#pragma once

#include "engine/math/rotation.h"
#include "engine/scene/component.h"
#include "race/basics/ability.h"

namespace race {

// How the items are seen. An effect's template is inactive, and its instances come from the pool.

/// For an effect that goes back by itself. An absent template gives nothing.
Weak<SceneObject> SpawnEffect(Weak<SceneObject> effect, Vector3 position, Quaternion rotation = {});
/// The same, riding on a parent.
Weak<SceneObject> SpawnEffectOn(Weak<SceneObject> effect, Weak<SceneMember> parent);

/// An effect that rides on something until it is hidden.
class HeldEffect {
public:
    void Show(Weak<SceneObject> effect, Weak<SceneMember> parent);
    void Hide();
    /// Absent while it is hidden.
    Weak<SceneObject> Instance() const { return _instance; }

private:
    Weak<SceneObject> _instance;
};

/// Puts an object that is no child of the car where the car is. A trigger that were its child would touch things on
/// the car's behalf.
void FollowCar(const Component& follower, Weak<BaseCarController> car);

}  // namespace race
