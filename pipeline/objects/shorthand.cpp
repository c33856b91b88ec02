/*
 * Keeps one list of shorthands and one of object hooks. Constructing a registration object adds to
 * its list, and `All` shows the list in the order of registration.
 */
#include "pipeline/objects/shorthand.h"

#include <vector>

namespace pipeline {
namespace {

// A static inside a function is made on first use, so registrations from other files' static
// objects work in any order.
std::vector<Shorthand>& RegisteredShorthands() {
    static std::vector<Shorthand> shorthands;
    return shorthands;
}

std::vector<ObjectHook>& RegisteredObjectHooks() {
    static std::vector<ObjectHook> hooks;
    return hooks;
}

}  // namespace

Node& ObjectDraft::Component(std::string_view name, const Node& origin) const {
    Node* const existing = Object.Find(name);
    return existing ? *existing : Object.Set(std::string(name), Node(Node::Kind::Map, origin.Where()));
}

ShorthandRegistration::ShorthandRegistration(Shorthand shorthand) {
    RegisteredShorthands().push_back(shorthand);
}

// The span holds until the next registration, which may move the list.
std::span<const Shorthand> ShorthandRegistration::All() {
    return RegisteredShorthands();
}

ObjectHookRegistration::ObjectHookRegistration(ObjectHook hook) {
    RegisteredObjectHooks().push_back(hook);
}

std::span<const ObjectHook> ObjectHookRegistration::All() {
    return RegisteredObjectHooks();
}

}  // namespace pipeline
