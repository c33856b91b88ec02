/*
 * Edits and checks nodes in place for the code that puts objects together: it lays maps over each
 * other, opens a list's items for writing, rejects unknown keys and words a node's place.
 */
#include "pipeline/objects/node_edits.h"

#include <algorithm>

#include <fmt/core.h>

#include "engine/content/spelling.h"

namespace pipeline {
namespace {

/// A field may be written with or without its leading underscore, and is still the same field.
void AdoptSpelling(Node& base, const Node& over, const std::string& key) {
    const std::string twin = key.starts_with('_') ? key.substr(1) : '_' + key;
    const Node* const existing = base.Find(twin);
    // When `over` holds both spellings they count as two keys, and nothing moves.
    if (!existing || over.Find(twin)) return;

    // The old value takes the new spelling before `Merge` looks it up, so that `speed: {a: 1}`
    // under `_speed: {b: 2}` ends as one `_speed` with both fields.
    base.Set(key, *existing);
    base.Remove(twin);
}

}  // namespace

void Merge(Node& base, const Node& over) {
    for (const Node& member : over.Members()) {
        AdoptSpelling(base, over, member.Key());
        Node* const existing = base.Find(member.Key());
        if (existing && existing->IsMap() && member.IsMap()) {
            Merge(*existing, member);
        } else {
            base.Set(member.Key(), member);
        }
    }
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
