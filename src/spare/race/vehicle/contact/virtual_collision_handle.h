#pragma once

#include <array>

#include "engine/physics/collider.h"
#include "race/layer.h"

namespace race {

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

}  // namespace race
