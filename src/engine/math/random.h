#pragma once

#include <cstdint>
#include <iterator>
#include <utility>

#include "engine/math/vector.h"

namespace engine {

/// Random numbers for the game, not for secrets. A seed gives the same numbers on every platform.
class RandomGenerator {
public:
    /// Takes its seed from the global generator, so that seeding that one fixes the whole run. Main thread only.
    RandomGenerator();
    explicit RandomGenerator(std::uint64_t seed) : _state(seed) {}

    std::uint64_t NextBits();

    /// From `min` up to but without `max`; `min` when there is no such number.
    int Range(int min, int max);
    /// From `min` to `max`, both included.
    float Range(float min, float max);
    /// From 0 to 1, both included.
    float Value();
    /// From 0 up to but without 1.
    double NextDouble();

    Vector2 InsideUnitCircle();
    Vector3 InsideUnitSphere();
    Vector3 OnUnitSphere();
    Quaternion Rotation();

    /// Shuffles a `List`, vector or array in place.
    template <class Items>
    void Shuffle(Items&& items) {
        for (int last = static_cast<int>(std::size(items)) - 1; last > 0; --last) {
            using std::swap;
            swap(items[last], items[Range(0, last + 1)]);
        }
    }

private:
    std::uint64_t _state;
};

/// The global generator. Until it is seeded it differs from run to run. Main thread only.
namespace Random {

RandomGenerator& Generator();
void Seed(std::uint64_t seed);

inline int Range(int min, int max) {
    return Generator().Range(min, max);
}
inline float Range(float min, float max) {
    return Generator().Range(min, max);
}
inline float Value() {
    return Generator().Value();
}
inline Vector2 InsideUnitCircle() {
    return Generator().InsideUnitCircle();
}
inline Vector3 InsideUnitSphere() {
    return Generator().InsideUnitSphere();
}
inline Vector3 OnUnitSphere() {
    return Generator().OnUnitSphere();
}
inline Quaternion Rotation() {
    return Generator().Rotation();
}
template <class Items>
void Shuffle(Items&& items) {
    Generator().Shuffle(items);
}

}  // namespace Random

}  // namespace engine
