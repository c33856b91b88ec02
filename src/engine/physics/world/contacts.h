#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/physics/collision.h"
#include "engine/physics/world/body_mirror.h"

namespace engine {

/// Finds which colliders touch after a step, and tells their objects what has begun, gone on and ended.
class Contacts {
public:
    void FindCollisions(btDispatcher& dispatcher);
    void FindTriggerOverlaps(const std::vector<std::unique_ptr<BodyMirror>>& bodies, ColliderTree& tree);

    /// The callbacks may change the world as they like.
    void Report();

private:
    enum class Change { Enter, Stay, Exit };

    /// A pair of colliders, the older first. For a collision, one of these for each point of contact.
    struct Touch {
        Touch(ColliderMirror& a, ColliderMirror& b);
        bool operator<(const Touch& other) const { return std::pair(Key, Order) < std::pair(other.Key, other.Order); }

        std::uint64_t Key;
        std::size_t Order = 0;
        Weak<ColliderMirror> First;
        Weak<ColliderMirror> Second;
        ContactPoint Contact;  ///< As the first sees it.
        float Impulse = 0;
    };

    bool Overlap(const Touch& pair) const;
    bool TouchedBefore(std::uint64_t key) const;
    void Report(std::span<const Touch> touches, Change change);
    void ReportCollision(std::span<const Touch> touches, Change change);

    std::vector<Touch> _now;
    std::vector<Touch> _before;  ///< Sorted, and one for each pair.
    std::vector<ContactPoint> _points;
};

}  // namespace engine
