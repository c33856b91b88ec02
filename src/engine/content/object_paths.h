#pragma once

#include <functional>
#include <span>
#include <string_view>

#include "engine/content/content.h"

// How content finds one object of a tree from another.

namespace engine {

using ObjectTest = std::function<bool(Weak<SceneObject>)>;

/// The first object below `top`, breadth first, that passes the test.
Weak<SceneObject> NearestBelow(Weak<SceneObject> top, const ObjectTest& matches);

/// Looks below `owner`, at it, then through each ancestor's subtree outward, and last through the other `roots`.
Weak<SceneObject> NearestAround(Weak<SceneObject> owner, std::span<const Weak<SceneObject>> roots,
                                const ObjectTest& matches);

/// The component that "Class" or, for the second of its class, "Class#2" names; "SceneObject" gives the object.
Weak<SceneMember> MemberNamed(Weak<SceneObject> object, std::string_view name);

/// What a path leads to from the nearest object that has its first name. `.` is the owner and `..` a parent, and the
/// last name may be a component's.
Weak<SceneMember> FollowPath(Weak<SceneObject> owner, std::span<const Weak<SceneObject>> roots, std::string_view path);

/// The thing itself if it fits; for a scene object, otherwise, its first component that does.
Weak<Object> AsWanted(Weak<Object> thing, const WantedType& wanted);

}  // namespace engine
