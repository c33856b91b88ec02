/*
 * Fills in component fields that an object leaves unwritten, and finds a component by its place in
 * the class hierarchy.
 */
#include "pipeline/gui/fields.h"

#include "pipeline/objects/shorthand.h"

namespace pipeline {

void SetDefault(Node& object, std::string_view component, const std::string& field, Node value) {
    Node& fields = ObjectDraft{object}.Component(component, value);
    // A field also counts as written with a leading underscore, so a default for `width` yields to
    // `_width`.
    if (!fields.Find(field) && !fields.Find("_" + field)) fields.Set(field, std::move(value));
}

void SetDefault(Node& object, std::string_view component, const std::string& field, const char* text) {
    SetDefault(object, component, field, Node::Scalar(text, object.Where()));
}

std::string FindComponentKey(const Node& object, const ClassInfo& base) {
    for (const Node& member : object.Members()) {
        // Only what precedes a `#` names the class; without one, the whole key does.
        const ClassInfo* const info = ClassInfo::Find(member.Key().substr(0, member.Key().find('#')));
        if (info && info->IsA(base)) return member.Key();
    }
    return {};
}

}  // namespace pipeline
