#pragma once

#include <concepts>

#include "engine/math/rotation.h"
#include "engine/scene/transform.h"

namespace engine {

/// A detached copy of the whole object that `original` stands for. Described fields are copied, and references to
/// things inside the object lead to their copies. Returns the copy of `original` itself.
Weak<SceneMember> CloneDetached(Weak<SceneMember> original);

/// Puts a detached object under `parent`, or at the top of the active scene, with its local pose unchanged.
void BringToLife(Weak<SceneMember> detached, Weak<SceneMember> parent);

/// Clones a template or a live object, given as the object or as one of its components, and returns the same part of
/// the clone. If it is active, its components are created and enabled inside the call; the clone of an inactive one can
/// be filled in first.
template <std::derived_from<SceneMember> T>
Weak<T> Instantiate(Weak<T> original, Weak<SceneMember> parent = {}) {
    const auto clone = CloneDetached(original).template As<T>();
    BringToLife(clone, parent);
    return clone;
}

/// The same, at a place in the world that is set before any callback runs.
template <std::derived_from<SceneMember> T>
Weak<T> Instantiate(Weak<T> original, Vector3 position, Quaternion rotation, Weak<SceneMember> parent = {}) {
    const auto clone = CloneDetached(original);
    const auto above = parent ? parent->GetTransform() : nullptr;
    clone->GetTransform()->SetLocalPosition(above ? above->InverseTransformPoint(position) : position);
    clone->GetTransform()->SetLocalRotation(above ? Inverse(above->Rotation()) * rotation : rotation);
    const auto typed = clone.template As<T>();
    BringToLife(clone, parent);
    return typed;
}

}  // namespace engine
