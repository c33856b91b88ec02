#pragma once

#include "engine/core/dictionary.h"
#include "engine/physics/collider.h"
#include "race/layer.h"

namespace race {

class BaseCarController;
class CollisionReactor;

/// Reactors and cars by the identity number of their collider.
struct CollisionDictionary {
    using Key = std::uint64_t;

    static CollisionDictionary& Instance();
    static void ManualReload() { Instance() = {}; }

    /// Also forgets those that have gone with an earlier race.
    void AddReactor(Key key, Weak<CollisionReactor> reactor);
    void AddCar(Key key, Weak<BaseCarController> car) { Cars.Set(key, car); }

    Dictionary<Key, Weak<CollisionReactor>> Reactors;
    Dictionary<Key, Weak<BaseCarController>> Cars;
};

namespace CollisionConfigHelper {

/// The first key that, as a factor of `baseMaxSpeed`, is not below the speed; the largest when none is, or that is 0.
float GetKeyBySpeedBoundary(const Dictionary<float, float>& bands, float baseMaxSpeed, float currentSpeed);

}  // namespace CollisionConfigHelper

}  // namespace race
