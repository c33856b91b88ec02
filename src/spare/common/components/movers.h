#pragma once

#include "common/components/movers.h"
#include "common/layer.h"
#include "engine/physics/rigidbody.h"

namespace common {

/// Moves its object at a constant velocity.
class Mover : public Component {
public:
    DESCRIBED(Mover);

    MoveSpace Space = MoveSpace::World;
    Vector3 Velocity;  ///< Units in a scaled second.

private:
    void EachFrame() override;
};

/// Pushes a body when it is told to.
class ForcePusher : public Component {
public:
    DESCRIBED(ForcePusher);

    void Push();

private:
    Weak<Rigidbody> _rb;
    Vector3 _force = Vectors::Forward;
    bool _relative = false;  ///< Whether the force is in the body's own axes.
    ForceMode _forceMode = ForceMode::Impulse;
};

}  // namespace common
