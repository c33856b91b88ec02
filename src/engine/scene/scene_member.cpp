/*
 * Runs the searches that start from a scene object or one of its components; both go through
 * `_object`, so they give the same answers. Name searches walk the children directly, while typed
 * searches pass a visitor to `Visit`.
 */
#include "engine/scene/scene_member.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/scene/transform.h"

namespace engine {

DESCRIBE(SceneMember);

Weak<Transform> SceneMember::GetTransform() const {
    return _object ? &_object->Pose() : nullptr;
}

Weak<SceneObject> SceneMember::FindChild(std::string_view path) const {
    const auto slash = path.find('/');
    for (const auto& child : _object->_children) {
        if (child->Name() != path.substr(0, slash)) continue;
        if (slash == std::string_view::npos) return child.get();
        // Siblings may share a name: if the first "Body" has no "Spoiler", the next "Body" is
        // tried.
        if (const auto found = child->FindChild(path.substr(slash + 1))) return found;
    }
    return {};
}

Weak<SceneObject> SceneMember::FindDescendant(std::string_view name) const {
    for (const auto& child : _object->_children) {
        if (child->Name() == name) return child.get();
        if (const auto found = child->FindDescendant(name)) return found;
    }
    return {};
}

bool SceneMember::Visit(Reach reach, Inactive inactive, Visitor visit, void* context) const {
    const SceneObject& object = *_object;
    const bool skipInactive = inactive == Inactive::Skip;
    // An inactive parent is passed over, but the walk goes on above it. In the other searches the
    // starting object counts even when inactive.
    if (reach != Reach::Parents || !skipInactive || object.IsActiveInHierarchy()) {
        for (const auto& component : object._components) {
            if (visit(component.get(), context)) return true;
        }
    }
    if (reach == Reach::Parents) return object._parent && object._parent->Visit(reach, inactive, visit, context);

    // A true result stops `any_of` at every level, which ends the whole search.
    return reach == Reach::Children && std::ranges::any_of(object._children, [&](const auto& child) {
               return (!skipInactive || child->IsActiveSelf()) && child->Visit(reach, inactive, visit, context);
           });
}

}  // namespace engine
