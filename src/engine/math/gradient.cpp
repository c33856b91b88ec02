/*
 * Reads colour gradients from nodes and blends between the two keys around a time. The constructor
 * sorts the keys, which the binary search in `Evaluate` needs.
 */
#include "engine/math/gradient.h"

#include <algorithm>
#include <utility>

#include "engine/core/node.h"

namespace engine {

namespace {

Gradient::Key ReadGradientKey(const Node& node, float defaultTime) {
    // A list of exactly two is taken as a time and a colour; anything else is read whole as a
    // colour at the default time.
    const bool hasTime = node.IsList() && node.Items().size() == 2;
    Gradient::Key key{hasTime ? node.Items()[0].Float() : defaultTime};
    ReadContent(hasTime ? node.Items()[1] : node, key.Value);
    return key;
}

}  // namespace

Gradient::Gradient(std::vector<Key> keys) : _keys(std::move(keys)) {
    std::ranges::stable_sort(_keys, {}, &Key::Time);
}

Color Gradient::Evaluate(float time) const {
    if (_keys.empty()) return Colors::White;

    // The first key later than `time`, so a key exactly at `time` gives its own colour.
    const auto next = std::ranges::upper_bound(_keys, time, {}, &Key::Time);
    if (next == _keys.begin()) return next->Value;
    const auto& key = *(next - 1);
    if (next == _keys.end()) return key.Value;
    return Lerp(key.Value, next->Value, Math::InverseLerp(key.Time, next->Time, time));
}

void ReadContent(const Node& node, Gradient& value) {
    std::vector<Gradient::Key> keys;
    if (node.IsScalar()) {
        keys.push_back(ReadGradientKey(node, 0));
    } else {
        const auto last = static_cast<float>(node.Items().size()) - 1;
        for (const auto& item : node.Items()) {
            // The keys read so far give the index: three colours land at 0, 0.5 and 1. A lone one
            // gets 0, since `InverseLerp` returns 0 for equal ends.
            keys.push_back(ReadGradientKey(item, Math::InverseLerp(0, last, static_cast<float>(keys.size()))));
        }
    }
    value = Gradient(std::move(keys));
}

}  // namespace engine
