/*
 * Stores a pose relative to the parent and works out the world pose on demand. World-space setters
 * convert their argument into the parent's space and end in the local setters, which mark the
 * cached pose stale here and below. The next world-space read rebuilds it from the parent's,
 * climbing as far as caches are stale.
 */
#include "engine/scene/transform.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/matrix.hpp>

#include "engine/core/describe.h"
#include "engine/math/rotation.h"

namespace engine {
namespace {

// An axis with scale 0 gives 0 instead of infinity or NaN: (6, 4, 5) by (2, 0, 1) gives (3, 0, 5).
Vector3 DivideByScale(Vector3 vector, Vector3 scale) {
    for (int axis = 0; axis < 3; ++axis) vector[axis] = scale[axis] == 0 ? 0 : vector[axis] / scale[axis];
    return vector;
}

}  // namespace

DESCRIBE(Transform, FIELD(_position), FIELD(_rotation), FIELD(_scale), METHOD(Translate));

Vector3 Transform::LocalEulerAngles() const {
    return engine::EulerAngles(_rotation);
}

void Transform::SetLocalPosition(Vector3 position) {
    // Setting the same position again leaves the cache and its version alone.
    if (std::exchange(_position, position) != position) Invalidate();
}

void Transform::SetLocalRotation(Quaternion rotation) {
    if (rotation == _rotation) return;

    _rotation = glm::normalize(rotation);
    Invalidate();
}

void Transform::SetLocalScale(Vector3 scale) {
    if (std::exchange(_scale, scale) != scale) Invalidate();
}

void Transform::SetLocalEulerAngles(Vector3 degrees) {
    SetLocalRotation(Euler(degrees));
}

Vector3 Transform::EulerAngles() const {
    return engine::EulerAngles(Rotation());
}

void Transform::SetPosition(Vector3 position) {
    const Transform* const parent = ParentPose();
    SetLocalPosition(parent ? parent->InverseTransformPoint(position) : position);
}

void Transform::SetRotation(Quaternion rotation) {
    const Transform* const parent = ParentPose();
    // World rotation is the parent's times the local one. Under a parent turned 30 degrees about
    // an axis, a wanted 90 about that axis is stored as 60.
    SetLocalRotation(parent ? Inverse(parent->Rotation()) * rotation : rotation);
}

void Transform::SetEulerAngles(Vector3 degrees) {
    SetRotation(Euler(degrees));
}

void Transform::SetPositionAndRotation(Vector3 position, Quaternion rotation) {
    SetPosition(position);
    SetRotation(rotation);
}

void Transform::SetForward(Vector3 direction) {
    SetRotation(LookRotation(direction));
}

void Transform::LookAt(Vector3 point, Vector3 up) {
    if (point != Position()) SetRotation(LookRotation(point - Position(), up));
}

void Transform::Rotate(Vector3 eulerDegrees) {
    SetLocalRotation(_rotation * Euler(eulerDegrees));
}

void Transform::RotateAround(Vector3 point, Vector3 worldAxis, float degrees) {
    const Quaternion turn = AngleAxis(degrees, worldAxis);
    // Both arguments are worked out from the old pose before either setter runs.
    SetPositionAndRotation(point + turn * (Position() - point), turn * Rotation());
}

Matrix4 Transform::WorldToLocal() const {
    return glm::inverse(LocalToWorld());
}

Vector3 Transform::InverseTransformVector(Vector3 world) const {
    const Transform* const parent = ParentPose();
    // Undoes the outermost ancestor first, then this rotation, then this scale. Going level by
    // level avoids inverting a matrix that a zero scale makes singular.
    return DivideByScale(Inverse(_rotation) * (parent ? parent->InverseTransformVector(world) : world), _scale);
}

Vector3 Transform::InverseTransformDirection(Vector3 world) const {
    return Inverse(Rotation()) * world;
}

void Transform::Refresh() const {
    Matrix4 local = glm::mat4_cast(_rotation);
    for (int axis = 0; axis < 3; ++axis) local[axis] *= _scale[axis];
    local[3] = Vector4(_position, 1);

    const auto version = _world.Version + 1;
    if (const Transform* const parent = ParentPose()) {
        const WorldPose& above = parent->World();
        _world = {above.Matrix * local, above.Rotation * _rotation, above.Scale * _scale, version};
    } else {
        _world = {local, _rotation, _scale, version};
    }
    _isStale = false;
}

void Transform::Invalidate() {
    // A child's refresh refreshes its parent first, so nothing below a stale pose is fresh. Ten
    // moves between two reads walk the children once.
    if (std::exchange(_isStale, true)) return;
    for (const auto& child : GetObject()->_children) child->Pose().Invalidate();
}

Transform* Transform::ParentPose() const {
    const SceneObject* const parent = GetObject()->_parent;
    return parent ? &parent->Pose() : nullptr;
}

void Transform::TakeOverFrom(Transform& replaced) {
    // The children's cached poses were built on the replaced transform.
    replaced.Invalidate();
    _position = replaced._position;
    _rotation = replaced._rotation;
    _scale = replaced._scale;
}

void Transform::ExpressIn(const Transform* parent) {
    // A stale pose is rebuilt through the current parent, so this must run before the object
    // changes parents.
    const WorldPose world = World();
    const Vector3 position = Position();
    _position = parent ? parent->InverseTransformPoint(position) : position;
    _rotation = parent ? Inverse(parent->Rotation()) * world.Rotation : world.Rotation;
    _scale = parent ? DivideByScale(world.Scale, parent->Scale()) : world.Scale;
}

}  // namespace engine
