#pragma once

#include <string_view>

#include "engine/core/node.h"
#include "pipeline/layer.h"

namespace pipeline {

/// A member of a recipe, of any type that has a `ReadContent`.
template <class T>
T ValueOf(const Node& node) {
    T value;
    ReadContent(node, value);
    return value;
}

template <class T>
T ValueOr(const Node& map, std::string_view key, T fallback) {
    const Node* const member = map.Find(key);
    if (!member) return fallback;
    if constexpr (std::is_same_v<T, float>) {
        return member->Float();
    } else if constexpr (std::is_same_v<T, int>) {
        return member->Int();
    } else if constexpr (std::is_same_v<T, bool>) {
        return member->Bool();
    } else {
        return ValueOf<T>(*member);
    }
}

}  // namespace pipeline
