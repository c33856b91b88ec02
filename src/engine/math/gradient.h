#pragma once

#include <vector>

#include "engine/math/color.h"

namespace engine {

/// Colours, alpha included, blended over the times 0 to 1. Beyond its ends it keeps theirs; without keys it is white.
class Gradient {
public:
    struct Key {
        float Time = 0;
        Color Value;

        bool operator==(const Key&) const = default;
    };

    Gradient() = default;
    /// The keys may come in any order.
    explicit Gradient(std::vector<Key> keys);
    Gradient(Color start, Color end) : _keys{{0, start}, {1, end}} {}

    Color Evaluate(float time) const;

    /// In order of time.
    const std::vector<Key>& Keys() const { return _keys; }

    bool operator==(const Gradient&) const = default;

private:
    std::vector<Key> _keys;
};

/// One "#RRGGBB", a list of colours that are spread evenly, or a list of `[time, colour]`.
void ReadContent(const Node& node, Gradient& value);

}  // namespace engine
