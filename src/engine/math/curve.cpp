/*
 * Builds curves from keys, reads them from nodes and evaluates them as cubics between neighbouring
 * keys. The constructor and `AddKey` keep the keys in order of time, and the binary search in
 * `Evaluate` depends on that. `ReadContent` works out the slopes that short keys leave out before
 * it hands the keys over.
 */
#include "engine/math/curve.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/node.h"

namespace engine {

namespace {

float SlopeBetween(const Curve::Key& from, const Curve::Key& to) {
    // Two keys at one time form a jump, which gets slope 0 instead of a division by zero.
    return from.Time == to.Time ? 0 : (to.Value - from.Value) / (to.Time - from.Time);
}

Curve::Key ReadCurveKey(const Node& node) {
    if (!node.IsList() || node.Items().size() < 2 || node.Items().size() > 4) {
        node.Fail("expected a key: [time, value], and up to two tangents");
    }
    const auto& numbers = node.Items();
    if (numbers.size() == 2) return {numbers[0].Float(), numbers[1].Float()};
    // With three numbers `back()` is the third again, so a single tangent serves both sides.
    return {numbers[0].Float(), numbers[1].Float(), numbers[2].Float(), numbers.back().Float()};
}

}  // namespace

Curve::Curve(std::vector<Key> keys) : _keys(std::move(keys)) {
    // Stable, so of several keys at one time the last one given is the one that counts from that
    // time on.
    std::ranges::stable_sort(_keys, {}, &Key::Time);
}

Curve Curve::Constant(float value) {
    return Curve(std::vector{Key{0, value}});
}

Curve Curve::Linear(float startTime, float startValue, float endTime, float endValue) {
    const float slope = SlopeBetween({startTime, startValue}, {endTime, endValue});
    return Curve({{startTime, startValue, slope, slope}, {endTime, endValue, slope, slope}});
}

Curve Curve::EaseInOut(float startTime, float startValue, float endTime, float endValue) {
    // The tangents stay 0, so the curve is flat at both ends and steepest halfway.
    return Curve({{startTime, startValue}, {endTime, endValue}});
}

float Curve::Evaluate(float time) const {
    if (IsEmpty()) return 0;

    // The first key later than `time`. The key before it is at or before `time`, so `span` below
    // is above zero even where keys share a time.
    const auto next = std::ranges::upper_bound(_keys, time, {}, &Key::Time);
    if (next == _keys.begin()) return next->Value;
    const auto& key = *(next - 1);
    if (next == _keys.end() || std::isinf(key.OutTangent) || std::isinf(next->InTangent)) return key.Value;

    const float span = next->Time - key.Time;
    // `Hermite` runs over 0..1, so slopes per unit of time are scaled by the span: slope 2 over a
    // span of 3 becomes 6.
    return Hermite(key.Value, key.OutTangent * span, next->Value, next->InTangent * span, (time - key.Time) / span);
}

void Curve::AddKey(Key key) {
    // Goes behind keys of the same time, which matches the stable sort.
    _keys.insert(std::ranges::upper_bound(_keys, key.Time, {}, &Key::Time), key);
}

void ReadContent(const Node& node, Curve& value) {
    if (node.IsScalar()) {
        value = Curve::Constant(node.Float());
        return;
    }
    const auto& items = node.Items();
    std::vector<Curve::Key> keys;
    for (const auto& item : items) keys.push_back(ReadCurveKey(item));

    for (std::size_t index = 1; index < keys.size(); ++index) {
        if (keys[index].Time < keys[index - 1].Time) items[index].Fail("keys must be in order of time");

        const float slope = SlopeBetween(keys[index - 1], keys[index]);
        // Keys `[0, 0]` and `[2, 4]` get slope 2 on the sides that face each other. Tangents that
        // were written out are kept.
        if (items[index - 1].Items().size() == 2) keys[index - 1].OutTangent = slope;
        if (items[index].Items().size() == 2) keys[index].InTangent = slope;
    }
    value = Curve(std::move(keys));
}

}  // namespace engine
