#pragma once

#include <array>

#include "engine/core/dictionary.h"
#include "engine/physics/collider.h"
#include "race/layer.h"

namespace race {

class BaseCarController;
class CollisionReactor;

/// Reports which colliders enter, stay in and leave its box, by an overlap query each frame.
class VirtualCollisionHandle : public Component {
public:
    DESCRIBED(VirtualCollisionHandle);

    /// Notes a new contact and announces it; false when there is no room for it.
    bool CacheCollider(Weak<Collider> hit);

    Event<Weak<Collider>> CollisionEnter;
    Event<Weak<Collider>> CollisionStay;
    Event<Weak<Collider>> CollisionExit;

private:
    void EachFrame() override;
    bool Holds(Weak<Collider> hit) const { return std::ranges::find(_lastHits, hit) != _lastHits.end(); }

    Weak<BoxCollider> _collider;
    std::vector<Weak<Collider>> _hits;
    std::array<std::optional<Weak<Collider>>, 10> _lastHits;
};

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
