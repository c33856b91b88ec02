#include "race/vehicle/contact/collision_handle.h"

#include "engine/core/describe.h"
#include "engine/core/global.h"

namespace race {

CollisionDictionary& CollisionDictionary::Instance() {
    return Global<CollisionDictionary>();
}

void CollisionDictionary::AddReactor(Key key, Weak<CollisionReactor> reactor) {
    for (const Key known : Reactors.Keys()) {
        if (!Reactors[known]) Reactors.Remove(known);
    }
    Reactors.Set(key, reactor);
}

float CollisionConfigHelper::GetKeyBySpeedBoundary(const Dictionary<float, float>& bands, float baseMaxSpeed,
                                                   float currentSpeed) {
    const auto keys = bands.Keys();
    const float found = keys.Find([&](float key) { return currentSpeed <= baseMaxSpeed * key; });
    return found != 0 || keys.IsEmpty() ? found : std::ranges::max(keys.Items());
}

}  // namespace race
