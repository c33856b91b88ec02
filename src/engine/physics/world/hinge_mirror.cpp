/*
 * Makes the Bullet constraint for a hinge and takes it away again. `Connect` leaves a standing
 * constraint alone while the sum of the two bodies' generations is the one it last saw. Otherwise
 * it withdraws the old one and builds another from the frames kept since the first time, so a
 * rebuild does not shift the hinge.
 */
#include "engine/physics/world/hinge_mirror.h"

#include "engine/math/rotation.h"

namespace engine {

void HingeMirror::Connect(BodyMirror& body, BodyMirror* connected) {
    const int generations = body.Generation() + (connected ? connected->Generation() : 0);
    if (_constraint && generations == _generations) return;

    Withdraw();
    _generations = generations;
    if (!body.Body().isStaticOrKinematicObject() || (connected && !connected->Body().isStaticOrKinematicObject())) {
        if (!_frames) {
            const auto& transform = *_source.GetTransform();
            const Quaternion ontoAxis = FromToRotation(Vectors::Forward, _source._axis);  // Bullet hinges about z.
            const btTransform hinge =
                ToBullet(transform.TransformPoint(_source._anchor), transform.Rotation() * ontoAxis);
            const auto seenFrom = [&](const Rigidbody& each) {
                return ToBullet(each.Position(), each.Rotation()).inverseTimes(hinge);
            };
            _frames.emplace(seenFrom(*body.Source()), connected ? seenFrom(*connected->Source()) : hinge);
        }
        // The frames are measured from each body's own origin, but Bullet's begins at the centre
        // of mass. With that centre at (0, 1, 0), a hinge at the body's origin sits at (0, -1, 0)
        // for Bullet. A hinge on the world keeps its frame as it is.
        const auto aboutCenter = [](const BodyMirror* each, const btTransform& frame) {
            return each ? ToBullet(-each->CenterOfMass(), {}) * frame : frame;
        };
        _constraint = std::make_unique<btHingeConstraint>(
            body.Body(), connected ? connected->Body() : btTypedConstraint::getFixedBody(),
            aboutCenter(&body, _frames->first), aboutCenter(connected, _frames->second));
        if (const auto limits = _source._limits)
            _constraint->setLimit(limits->x * Math::Deg2Rad, limits->y * Math::Deg2Rad);
        // The second argument stops two linked bodies from colliding with each other. A body
        // hinged on the world still collides with everything.
        _world.addConstraint(_constraint.get(), connected != nullptr);
    }
}

void HingeMirror::Withdraw() {
    if (_constraint) _world.removeConstraint(_constraint.get());
    _constraint.reset();
}

}  // namespace engine
