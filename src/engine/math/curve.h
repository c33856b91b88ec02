#pragma once

#include <vector>

namespace engine {

class Node;

/// The value at `t` in 0..1 of the cubic that leaves `from` and reaches `to` with the given slopes.
template <class T>
T Hermite(T from, T fromSlope, T to, T toSlope, float t) {
    const float u = 1 - t;
    return (from * (1 + 2 * t) + fromSlope * t) * (u * u) + (to * (1 + 2 * u) - toSlope * u) * (t * t);
}

/// A function given by keys with slopes. Beyond its ends it keeps their values; without keys it is 0.
class Curve {
public:
    struct Key {
        float Time = 0;
        float Value = 0;
        float InTangent = 0;   ///< Value per unit of time.
        float OutTangent = 0;  ///< An infinite tangent on either side holds the earlier value until the next key.

        bool operator==(const Key&) const = default;
    };

    Curve() = default;
    /// The keys may come in any order.
    explicit Curve(std::vector<Key> keys);

    static Curve Constant(float value);
    static Curve Linear(float startTime, float startValue, float endTime, float endValue);
    static Curve EaseInOut(float startTime, float startValue, float endTime, float endValue);

    float Evaluate(float time) const;

    /// In order of time.
    const std::vector<Key>& Keys() const { return _keys; }
    bool IsEmpty() const { return _keys.empty(); }
    float EndTime() const { return IsEmpty() ? 0 : _keys.back().Time; }
    void AddKey(Key key);

    bool operator==(const Curve&) const = default;

private:
    std::vector<Key> _keys;
};

/// One number for a constant, or keys in order of time. A key is `[time, value]`, which aims straight at its
/// neighbours, `[time, value, tangent]` or `[time, value, inTangent, outTangent]`.
void ReadContent(const Node& node, Curve& value);

}  // namespace engine
