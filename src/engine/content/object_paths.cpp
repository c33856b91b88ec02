/*
 * Resolves content paths to objects and components. `FollowPath` splits off the first name, finds
 * the nearest object that bears it, and walks the remaining names from there. The searches share
 * one breadth-first routine, so nearness means fewest levels within each subtree, with the
 * subtrees tried from the owner outward. A path that leads nowhere gives an empty handle, and
 * reporting that is left to the caller.
 */
#include "engine/content/object_paths.h"

#include <charconv>
#include <vector>

#include "engine/core/class_info.h"
#include "engine/scene/component.h"

namespace engine {
namespace {

/// Breadth first from the objects in `queue`, leaving out the subtree of `searched`.
Weak<SceneObject> SearchLevels(std::vector<Weak<SceneObject>> queue, Weak<SceneObject> searched,
                               const ObjectTest& matches) {
    // Indexed, because `push_back` may reallocate the queue during the loop. Skipping `searched`
    // also skips its children, as they are never queued.
    for (std::size_t next = 0; next < queue.size(); ++next) {
        const auto object = queue[next];
        if (object == searched) continue;
        if (matches(object)) return object;
        for (int index = 0; index < object->ChildCount(); ++index) queue.push_back(object->Child(index));
    }
    return {};
}

/// Takes the first name off a path.
std::string_view TakeName(std::string_view& path) {
    const auto name = path.substr(0, path.find('/'));
    // "A/B" gives "A" and leaves "B". The last name has no slash after it, so the length is
    // clamped to leave an empty path.
    path.remove_prefix(std::min(name.size() + 1, path.size()));
    return name;
}

Weak<SceneMember> WalkPath(Weak<SceneObject> object, std::string_view path) {
    while (object && !path.empty()) {
        const auto name = TakeName(path);
        if (name == ".") continue;

        const auto next = name == ".." ? object->Parent() : object->FindChild(name);
        // Only the last name may be a component, and a child of that name takes precedence. A
        // missing name earlier on makes `object` empty and ends the walk.
        if (!next && path.empty()) return MemberNamed(object, name);
        object = next;
    }
    return object;
}

}  // namespace

Weak<SceneObject> NearestBelow(Weak<SceneObject> top, const ObjectTest& matches) {
    return SearchLevels(top->Children(), {}, matches);
}

Weak<SceneObject> NearestAround(Weak<SceneObject> owner, std::span<const Weak<SceneObject>> roots,
                                const ObjectTest& matches) {
    if (const auto found = NearestBelow(owner, matches)) return found;
    if (matches(owner)) return owner;

    auto searched = owner;
    // With A over B over the owner, this tries B and its other children, then A without B's
    // subtree. Afterwards `searched` is the top of the owner's tree, which the search of the roots
    // leaves out.
    for (; searched->Parent(); searched = searched->Parent()) {
        if (const auto found = SearchLevels({searched->Parent()}, searched, matches)) return found;
    }
    return SearchLevels({roots.begin(), roots.end()}, searched, matches);
}

Weak<SceneMember> MemberNamed(Weak<SceneObject> object, std::string_view name) {
    const auto hash = name.find('#');
    const ClassInfo* const info = ClassInfo::Find(name.substr(0, hash));
    if (!info) return {};
    if (info == &SceneObject::DescribedClass()) return object;

    int ordinal = 1;
    // If no number can be parsed, `from_chars` leaves the ordinal at 1.
    if (hash != name.npos) std::from_chars(name.data() + hash + 1, name.data() + name.size(), ordinal);
    for (int index = 0; index < object->ComponentCount(); ++index) {
        const auto component = object->ComponentAt(index);
        // Derived classes count as well. For `#2` the first match lowers the ordinal to 1 and the
        // second to 0, which returns it.
        if (component->Class().IsA(*info) && --ordinal == 0) return component;
    }
    return {};
}

Weak<SceneMember> FollowPath(Weak<SceneObject> owner, std::span<const Weak<SceneObject>> roots, std::string_view path) {
    auto rest = path;
    const auto first = TakeName(rest);
    if (first == "." || first == "..") return WalkPath(owner, path);

    const auto start = NearestAround(
        owner, roots, [&](Weak<SceneObject> object) { return object->Name() == first && WalkPath(object, rest); });
    return WalkPath(start, rest);
}

Weak<Object> AsWanted(Weak<Object> thing, const WantedType& wanted) {
    if (!thing) return {};
    if (wanted.Fits(thing)) return thing;

    const auto object = thing.As<SceneObject>();
    // The loop is skipped when the thing is not a scene object.
    for (int index = 0; object && index < object->ComponentCount(); ++index) {
        if (wanted.Fits(object->ComponentAt(index))) return object->ComponentAt(index);
    }
    return {};
}

}  // namespace engine
