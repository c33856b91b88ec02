/*
 * Keeps a hinge in the physics world for as long as it is enabled.
 */
#include "engine/physics/hinge_joint.h"

#include "engine/core/describe.h"
#include "engine/physics/world/physics_world.h"

namespace engine {

DESCRIBE(HingeJoint, FIELD(_body).Optional(), FIELD(_connectedBody).Optional(), FIELD(_anchor), FIELD(_axis),
         FIELD(_limits));

void HingeJoint::WhenEnabled() {
    // A body that has been set is kept; otherwise the object's own is looked up before the hinge
    // is added.
    if (!_body) _body = Find<Rigidbody>();
    Global<PhysicsWorld>().Add(*this);
}

void HingeJoint::WhenDisabled() {
    Global<PhysicsWorld>().Remove(*this);
}

}  // namespace engine
