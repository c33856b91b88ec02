/*
 * Reads typed values from a part and records each key that is asked for, present or not.
 * FailOnUnusedKey compares the record with the part, so it belongs after the last read.
 */
#include "pipeline/models/part_fields.h"

#include <fmt/core.h>

#include "engine/content/spelling.h"

namespace pipeline {

const Node* PartFields::Find(std::string_view key) {
    // The set holds views, so the text of a key must outlive this object.
    _asked.insert(key);
    const Node* const node = _part.Find(key);
    return node && !node->IsNull() ? node : nullptr;
}

const Node& PartFields::Need(std::string_view key) {
    _asked.insert(key);
    return _part.At(key);
}

int PartFields::Count(std::string_view key, int fallback, int least) {
    const int count = Get(key, fallback);
    if (count < least) _part.At(key).Fail(fmt::format("'{}' must be at least {}", key, least));
    return count;
}

std::optional<int> PartFields::Axis(std::string_view key) {
    const Node* const node = Find(key);
    if (!node) return std::nullopt;
    if (node->Text() != "x" && node->Text() != "y" && node->Text() != "z") node->Fail("expected x, y or z");
    // The letters are consecutive, so 'z' - 'x' gives 2.
    return node->Text()[0] - 'x';
}

void PartFields::FailOnUnusedKey() const {
    for (const Node& member : _part.Members()) {
        if (_asked.contains(member.Key())) continue;
        // The keys that were asked for serve as suggestions for a misspelt one.
        const std::vector known(_asked.begin(), _asked.end());
        member.Fail(fmt::format("'{}' means nothing for this part{}", member.Key(), SpellingHint(member.Key(), known)));
    }
}

}  // namespace pipeline
