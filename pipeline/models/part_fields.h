#pragma once

#include <optional>
#include <set>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/node.h"
#include "pipeline/layer.h"

namespace pipeline {

template <class T>
T ValueOfField(const Node& node) {
    if constexpr (std::is_same_v<T, float>) {
        return node.Float();
    } else if constexpr (std::is_same_v<T, int>) {
        return node.Int();
    } else if constexpr (std::is_same_v<T, bool>) {
        return node.Bool();
    } else {
        T value;
        ReadContent(node, value);
        return value;
    }
}

/// The keys of one part of a recipe. It notes which were asked for, so that a key with no effect is a fault.
class PartFields {
public:
    explicit PartFields(Node part) : _part(std::move(part)) {}

    /// Null when the key is missing or empty.
    const Node* Find(std::string_view key);
    /// A missing key is a fault.
    const Node& Need(std::string_view key);
    template <class T>
    T Get(std::string_view key, T fallback) {
        const Node* const node = Find(key);
        return node ? ValueOfField<T>(*node) : fallback;
    }
    /// A whole number of at least `least`.
    int Count(std::string_view key, int fallback, int least);
    /// 0, 1 or 2 for x, y or z.
    std::optional<int> Axis(std::string_view key);

    void FailOnUnusedKey() const;

private:
    Node _part;
    std::set<std::string_view> _asked;
};

}  // namespace pipeline
