#pragma once

#include "engine/scene/scene_member.h"

namespace engine {

/// Puts an object, with all below it, out of sight at no cost, or brings it back. A hidden object stays active: events
/// reach it, and its routines, its tasks and the tweens that have an end go on. But its frame callbacks, endless
/// tweens, animators and effects rest, its cameras take no pictures, and it is neither laid out nor drawn.
void SetHidden(Weak<SceneMember> member, bool hidden);

/// Whether an object, or one above it, is hidden. A component counts as its object.
bool IsHidden(Identity member);
inline bool IsHidden(const SceneMember& member) {
    return IsHidden(member.GetIdentity());
}

/// A component that is also one of these is called each frame even while it is hidden, as a countdown must be.
class RunsWhileHidden {
protected:
    ~RunsWhileHidden() = default;
};

/// For `SceneObject`, when one gets another parent or a new component.
void InheritHidden(const SceneObject& object);

}  // namespace engine
