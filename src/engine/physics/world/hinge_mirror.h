#pragma once

#include <memory>
#include <optional>

#include "engine/physics/hinge_joint.h"
#include "engine/physics/world/body_mirror.h"

namespace engine {

/// What the physics world knows of a running hinge.
class HingeMirror {
public:
    HingeMirror(HingeJoint& source, btDynamicsWorld& world) : _source(source), _world(world) {}
    ~HingeMirror() { Withdraw(); }

    const HingeJoint& Source() const { return _source; }
    Weak<Rigidbody> Body() const { return _source._body; }
    Weak<Rigidbody> ConnectedBody() const { return _source._connectedBody; }

    /// Joins the two, anew if either has been rebuilt. `connected` is null for a hinge on the world.
    void Connect(BodyMirror& body, BodyMirror* connected);
    void Withdraw();

private:
    HingeJoint& _source;
    btDynamicsWorld& _world;
    std::unique_ptr<btHingeConstraint> _constraint;
    std::optional<std::pair<btTransform, btTransform>> _frames;  ///< The hinge in each of the two objects' axes.
    int _generations = 0;
};

}  // namespace engine
