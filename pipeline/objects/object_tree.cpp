/*
 * Finds, removes and places objects inside an expanded object, and runs the registered hooks over
 * a whole tree. An object's children are a list under its `children` key, which may be absent.
 * Lookup by path goes through `LocateInner`, which tries `FollowChildren` from one object after
 * another.
 */
#include "pipeline/objects/object_tree.h"

#include <algorithm>
#include <vector>

#include <fmt/core.h>

#include "engine/content/spelling.h"
#include "pipeline/objects/node_edits.h"
#include "pipeline/objects/shorthand.h"

namespace pipeline {
namespace {

struct FoundObject {
    Node* Parent = nullptr;
    Node* Object = nullptr;
};

std::span<Node> ExistingChildren(Node& object) {
    Node* const children = object.Find("children");
    return children ? EditItems(*children) : std::span<Node>();
}

std::string_view ObjectName(const Node& object) {
    return object.At("name").Text();
}

// Siblings may share a name, so a child whose subtree lacks the rest of the path does not end the
// search; the next one of that name is tried.
FoundObject FollowChildren(Node& parent, std::string_view path) {
    const auto slash = path.find('/');
    for (Node& child : ExistingChildren(parent)) {
        if (ObjectName(child) != path.substr(0, slash)) continue;
        if (slash == path.npos) return {&parent, &child};
        if (const auto found = FollowChildren(child, path.substr(slash + 1)); found.Object) return found;
    }
    return {};
}

// Searches breadth first, so the match that starts nearest to `object` wins. The names met on the
// way serve the spelling hint.
FoundObject LocateInner(Node& object, std::string_view path, const Node& origin) {
    std::vector<Node*> queue{&object};
    std::vector<std::string_view> names;
    for (std::size_t next = 0; next < queue.size(); ++next) {
        if (const auto found = FollowChildren(*queue[next], path); found.Object) return found;
        for (Node& child : ExistingChildren(*queue[next])) {
            queue.push_back(&child);
            names.push_back(ObjectName(child));
        }
    }
    origin.Fail(fmt::format("there is no inner object '{}'{}", path, SpellingHint(path, names)));
}

}  // namespace

Node& ChildrenOf(Node& object) {
    Node* const children = object.Find("children");
    return children ? *children : object.Set("children", Node(Node::Kind::List, object.Where()));
}

Node& InnerObject(Node& object, std::string_view path, const Node& origin) {
    return *LocateInner(object, path, origin).Object;
}

void RemoveFromObject(Node& object, const Node& name) {
    // A component or key goes ahead of an inner object of the same name.
    if (object.Find(name.Text())) return object.Remove(name.Text());

    const auto found = LocateInner(object, name.Text(), name);
    Node kept(Node::Kind::List, found.Parent->Where());
    for (Node& child : ExistingChildren(*found.Parent)) {
        // Compares addresses, not names, so that a sibling of the same name stays.
        if (&child != found.Object) kept.Append(std::move(child));
    }
    found.Parent->Set("children", std::move(kept));
}

void InsertBefore(Node& siblings, Node object, const Node& before) {
    siblings.Append(std::move(object));
    const auto items = EditItems(siblings);
    const auto last = items.end() - 1;
    // The search leaves out the new last item, which could otherwise match its own name. Putting N
    // before B in A, B, C gives A, B, C, N and then, by the rotation, A, N, B, C.
    const auto place = std::ranges::find(items.begin(), last, before.Text(), ObjectName);
    if (place == last) before.Fail(fmt::format("there is no earlier sibling '{}'", before.Text()));
    std::rotate(place, last, items.end());
}

void RunObjectHooks(Node& object, const Node* parent) {
    for (const auto hook : ObjectHookRegistration::All()) hook(object, parent);
    for (Node& child : ExistingChildren(object)) RunObjectHooks(child, &object);
}

}  // namespace pipeline
