#include "pipeline/objects/node_edits.h"

#include <algorithm>

#include <fmt/core.h>

#include "engine/content/spelling.h"

namespace pipeline {

void Merge(Node& base, const Node& over) {
    for (const Node& member : over.Members()) {
        Node* const existing = base.Find(member.Key());
        if (existing && existing->IsMap() && member.IsMap()) {
            Merge(*existing, member);
        } else {
            base.Set(member.Key(), member);
        }
    }
}

std::span<const Node> OneOrMany(const Node& node) {
    return node.IsList() || node.IsNull() ? std::span(node.Items()) : std::span(&node, 1);
}

std::span<Node> EditItems(Node& list) {
    return {const_cast<Node*>(list.Items().data()), list.Items().size()};
}

void ExpectKeys(const Node& map, std::initializer_list<std::string_view> known) {
    for (const Node& member : map.Members()) {
        if (std::ranges::find(known, member.Key()) != known.end()) continue;
        member.Fail("unknown key" + SpellingHint(member.Key(), known));
    }
}

std::string PlaceText(const Node& node) {
    return fmt::format("{}:{}", node.Where().File ? *node.Where().File : "content", node.Where().Line);
}

}  // namespace pipeline
