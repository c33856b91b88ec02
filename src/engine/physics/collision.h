#pragma once

#include <span>

#include "engine/physics/collider.h"

namespace engine {

struct ContactPoint {
    Vector3 Point;
    Vector3 Normal;  ///< Away from the other collider.
};

/// Two solid colliders that touch, as one of them sees it. Valid only during the callback.
struct Collision {
    Weak<Collider> Own;
    Weak<Collider> Other;
    Vector3 RelativeVelocity;                ///< The other's less our own, before they met.
    Vector3 Impulse;                         ///< What this step gave to our own body.
    std::span<const ContactPoint> Contacts;  ///< At least one, but none on exit.
};

}  // namespace engine
