#pragma once

#include <optional>

#include "engine/physics/rigidbody.h"

namespace engine {

/// Lets the body on its object only swing about an axis, relative to another body or else to the world. The two bodies
/// do not collide. The angle is 0 as they stand at the first physics step.
class HingeJoint : public Component {
public:
    DESCRIBED(HingeJoint);

private:
    friend class HingeMirror;

    void WhenEnabled() final;
    void WhenDisabled() final;

    Weak<Rigidbody> _body;
    Weak<Rigidbody> _connectedBody;
    Vector3 _anchor;  ///< In the object's own space, as is the axis.
    Vector3 _axis{1, 0, 0};
    std::optional<Vector2> _limits;  ///< The least and the greatest angle, in degrees.
};

}  // namespace engine
