/*
 * Carries one rigid body into Bullet and back. Attaching or detaching a solid collider takes the
 * body out of the world, and `Rebuild` then assembles shape, mass and collision filter afresh and
 * adds it again. Around each step `BeforeStep` hands over pose and velocities and `AfterStep`
 * reads them back, with the transform's version telling a move made elsewhere from the one written
 * here. Bullet puts a body's origin at its centre of mass, so poses are shifted by `_centerOfMass`
 * on the way in and out.
 */
#include "engine/physics/world/body_mirror.h"

#include <algorithm>

#include "engine/math/rotation.h"

namespace engine {
namespace {

// Bullet takes a mass of 0 for an immovable body, so a dynamic one is kept just above it.
constexpr float SmallestMass = 1e-4f;

// Needs the flags for X, Y and Z to be neighbouring bits, with `firstAxis` the one for X: the
// shift binds before the `&`, so Y is tested with twice the value of X.
Vector3 FreeAxes(BodyConstraints constraints, BodyConstraints firstAxis) {
    Vector3 free;
    for (int axis = 0; axis < 3; ++axis) {
        free[axis] = (static_cast<int>(constraints) & static_cast<int>(firstAxis) << axis) != 0 ? 0 : 1;
    }
    return free;
}

ColliderMirror& ColliderOfChild(const btCompoundShape& shape, int child) {
    return *static_cast<ColliderMirror*>(shape.getChildShape(child)->getUserPointer());
}

}  // namespace

// World gravity is off because `Accelerate` adds gravity itself, and only for a body that uses it.
BodyMirror::BodyMirror(Rigidbody& source, btDynamicsWorld& world)
    : _source(source), _transform(*source.GetTransform()), _world(world) {
    _body.setFlags(BT_DISABLE_WORLD_GRAVITY);
    _body.setUserPointer(this);
}

// The colliders may live on, and a `Body` left set would make their next `Withdraw` call into a
// destroyed mirror.
BodyMirror::~BodyMirror() {
    Withdraw();
    for (auto* const collider : _colliders) collider->Body = nullptr;
}

// A trigger never enters the compound shape, so the body can stay in the world when one comes or
// goes.
void BodyMirror::Attach(ColliderMirror& collider) {
    _colliders.push_back(&collider);
    if (!collider.IsTrigger) Withdraw();
}

void BodyMirror::Detach(ColliderMirror& collider) {
    std::erase(_colliders, &collider);
    if (!collider.IsTrigger) Withdraw();
}

void BodyMirror::Withdraw() {
    if (_body.isInWorld()) _world.removeRigidBody(&_body);
    while (_shape.getNumChildShapes() > 0) _shape.removeChildShapeByIndex(0);
}

// Expects a withdrawn body: children are added to whatever the compound already holds, and the
// body is added to the world without asking whether it is there.
void BodyMirror::Rebuild() {
    ++_generation;
    _depth = 0;
    for (auto above = _transform.Parent(); above; above = above->Parent()) ++_depth;

    // The order matters. The shape gives the centre of mass and the inertia, and setting the pose
    // afterwards also turns that inertia into world axes.
    RebuildShape();
    RebuildMass();
    _body.setCenterOfMassTransform(PoseOfTransform());
    _body.forceActivationState(DISABLE_DEACTIVATION);
    _writtenVersion = _transform.Version();

    // Bullet filters by whole body, so the masks are unions. Colliders on layers 3 and 5 put the
    // body on both, with the partners of either.
    LayerMask layers;
    LayerMask partners;
    float thickness = Math::Infinity;
    for (int child = 0; child < _shape.getNumChildShapes(); ++child) {
        const auto& collider = ColliderOfChild(_shape, child);
        layers = layers | LayerMask::Of({collider.Layer});
        partners = partners | collider.Partners();
        thickness = std::min(thickness, collider.Thickness());
    }
    // A threshold of 0 turns sweeping off. Without children the thickness would still be infinite,
    // hence the count. At a thickness of 0.5, moves beyond 0.5 in a step are swept with a sphere
    // of radius 0.25.
    const bool sweeps = _source._continuous && _shape.getNumChildShapes() > 0;
    _body.setCcdMotionThreshold(sweeps ? thickness : 0);
    _body.setCcdSweptSphereRadius(sweeps ? thickness / 2 : 0);
    _world.addRigidBody(&_body, static_cast<int>(layers.Bits), static_cast<int>(partners.Bits));
}

// Takes two passes, since the default centre of mass is the middle of the children's box, yet
// their places are relative to that centre. A lone box at (0, 1, 0) is first added there, makes
// (0, 1, 0) the centre, and then moves to the origin.
void BodyMirror::RebuildShape() {
    _centerOfMass = {};
    // Adding a child only grows the bounds, so those left by removed children must go first.
    _shape.recalculateLocalAabb();
    for (auto* const collider : _colliders) {
        if (!collider->IsTrigger) _shape.addChildShape(PlaceOf(*collider), &collider->Shape());
    }
    _centerOfMass = _source._centerOfMass.value_or(FromBullet(BoxAround(_shape, btTransform::getIdentity()).Center()));
    for (int child = 0; child < _shape.getNumChildShapes(); ++child) {
        _shape.updateChildTransform(child, PlaceOf(ColliderOfChild(_shape, child)));
    }
}

Vector3 BodyMirror::Inertia() const {
    const float mass = std::max(_source._mass, SmallestMass);
    btVector3 inertia(mass, mass, mass);
    if (_shape.getNumChildShapes() > 0) _shape.calculateLocalInertia(mass, inertia);
    return FromBullet(inertia);
}

void BodyMirror::RebuildMass() {
    const float mass = _source._kinematic ? 0 : std::max(_source._mass, SmallestMass);
    const btVector3 inertia = ToBullet(_source._kinematic ? Vectors::Zero : Inertia());

    _freeRotation = FreeAxes(_source._constraints, BodyConstraints::FreezeRotationX);
    _body.setLinearFactor(ToBullet(FreeAxes(_source._constraints, BodyConstraints::FreezePositionX)));
    _body.setMassProps(mass, inertia * ToBullet(_freeRotation));  // To Bullet, no inertia means infinite inertia.
    // Comes after `setMassProps`, which marks a body without mass as static; this overwrites the
    // flags as a whole.
    _body.setCollisionFlags(btCollisionObject::CF_CUSTOM_MATERIAL_CALLBACK |
                            (_source._kinematic ? btCollisionObject::CF_KINEMATIC_OBJECT : 0));
}

btTransform BodyMirror::PoseOfTransform() const {
    return ToBullet(_transform.Position() + _transform.Rotation() * _centerOfMass, _transform.Rotation());
}

/// From the local poses, since the world poses would bring in rounding that grows with the distance from the origin.
btTransform BodyMirror::PlaceOf(const ColliderMirror& collider) const {
    Vector3 position = collider.Source->Center();
    Quaternion rotation;
    // Climbs until it meets the body's transform, so the collider must sit on the body's object or
    // below it.
    for (auto part = collider.Source->GetTransform(); part != &_transform; part = part->Parent()) {
        position = part->LocalPosition() + part->LocalRotation() * (position * part->LocalScale());
        rotation = part->LocalRotation() * rotation;
    }
    // The loop stops short of the body's own scale, so it is applied here. Its rotation is left
    // out because the body's pose carries it.
    return ToBullet(position * _transform.Scale() - _centerOfMass, rotation);
}

void BodyMirror::BeforeStep(float seconds, Vector3 gravity) {
    for (int child = 0; child < _shape.getNumChildShapes(); ++child) {
        const btTransform place = PlaceOf(ColliderOfChild(_shape, child));
        if (!(place == _shape.getChildTransform(child))) _shape.updateChildTransform(child, place);
    }

    if (_source._kinematic) {
        MoveKinematically(seconds);
    } else {
        // An untouched body keeps Bullet's own pose and is spared the rounding of a round trip.
        if (_transform.Version() != _writtenVersion) _body.setCenterOfMassTransform(PoseOfTransform());
        Accelerate(seconds, gravity);
    }
    _velocityBeforeStep = FromBullet(_body.getLinearVelocity());
}

// Velocities are worked out from the old pose, so the new one is set last. A move of 0.1 in a step
// of 0.001 s counts as 12 units a second, not 100. A teleport or no move leaves both at zero.
void BodyMirror::MoveKinematically(float seconds) {
    // A transform moves once a frame, so a tiny step must not turn that whole move into a huge speed.
    constexpr float shortestMove = 1.0f / 120;
    const btTransform pose = PoseOfTransform();
    btVector3 velocity(0, 0, 0);
    btVector3 spin(0, 0, 0);
    if (pose.getOrigin().distance(_body.getCenterOfMassPosition()) <= TeleportDistance &&
        !(pose == _body.getWorldTransform())) {
        btTransformUtil::calculateVelocity(_body.getWorldTransform(), pose, std::max(seconds, shortestMove), velocity,
                                           spin);
    }
    _body.setLinearVelocity(velocity);
    _body.setAngularVelocity(spin);
    _body.setCenterOfMassTransform(pose);
}

// Emptying the gathered pushes makes each count for one step. A force of 10 on a mass of 2 over
// 0.02 s adds 0.1 to the velocity, while velocity changes and accelerations ignore mass.
void BodyMirror::Accelerate(float seconds, Vector3 gravity) {
    const auto linear = std::exchange(_source._linear, {});
    Vector3 velocity = _source._velocity + linear.VelocityChange +
                       (linear.Acceleration + (_source.UseGravity ? gravity : Vector3())) * seconds +
                       (linear.Impulse + linear.Force * seconds) * _body.getInvMass();
    // The clamp keeps strong drag from reversing the motion: a drag of 60 over 0.02 s gives -0.2,
    // which becomes 0.
    velocity *= Math::Clamp01(1 - _source.Drag * seconds);
    _body.setLinearVelocity(ToBullet(velocity) * _body.getLinearFactor());

    const auto angular = std::exchange(_source._angular, {});
    Vector3 spin = _source._angularVelocity + angular.VelocityChange + angular.Acceleration * seconds +
                   FromBullet(_body.getInvInertiaTensorWorld() * ToBullet(angular.Impulse + angular.Force * seconds));
    spin = ClampLength(spin * Math::Clamp01(1 - _source.AngularDrag * seconds), _source.MaxAngularVelocity);
    const btMatrix3x3& axes = _body.getWorldTransform().getBasis();
    // A vector times a matrix applies the transpose, so the spin goes into the body's own axes,
    // loses the frozen ones and is turned back.
    _body.setAngularVelocity(axes * ((ToBullet(spin) * axes) * ToBullet(_freeRotation)));
}

void BodyMirror::AfterStep() {
    if (_source._kinematic) return;

    _source.SetVelocity(FromBullet(_body.getLinearVelocity()));
    _source.SetAngularVelocity(FromBullet(_body.getAngularVelocity()));
    const Quaternion rotation = FromBullet(_body.getOrientation());
    // Undoes `PoseOfTransform`: a body at (5, 1, 0), unrotated and with its centre at (0, 1, 0),
    // puts the transform at (5, 0, 0).
    _transform.SetPositionAndRotation(FromBullet(_body.getCenterOfMassPosition()) - rotation * _centerOfMass, rotation);
    _writtenVersion = _transform.Version();
}

}  // namespace engine
