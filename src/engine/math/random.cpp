/*
 * Generates random numbers from a 64-bit state, and builds ranges, points and rotations on top of
 * `NextBits`. A generator made without a seed draws one from the global generator, so the order in
 * which such generators are made affects their numbers.
 */
#include "engine/math/random.h"

#include <algorithm>
#include <random>

#include <glm/geometric.hpp>

#include "engine/core/global.h"
#include "engine/math/rotation.h"

namespace engine {

namespace {

struct GlobalRandom {
    // Passes a seed because the default constructor would ask for this very object.
    RandomGenerator Generator{std::uint64_t{std::random_device()()} << 32 | std::random_device()()};
};

/// By rejection, because trigonometry differs between platforms. Never so near the centre as to lack a direction.
template <class Vector>
Vector InsideUnitBall(RandomGenerator& generator) {
    while (true) {
        Vector point;
        for (int axis = 0; axis < Vector::length(); ++axis) point[axis] = generator.Range(-1.0f, 1.0f);
        const float sqrLength = glm::dot(point, point);
        if (sqrLength <= 1 && sqrLength > 1e-8f) return point;
    }
}

}  // namespace

RandomGenerator::RandomGenerator() : _state(Random::Generator().NextBits()) {}

std::uint64_t RandomGenerator::NextBits() {
    // SplitMix64.
    auto bits = _state += 0x9E3779B97F4A7C15;
    // The addition above is the whole change of state; the mixing works on a copy.
    bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9;
    bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
    return bits ^ bits >> 31;
}

int RandomGenerator::Range(int min, int max) {
    if (max <= min) return min;
    // In 64 bits, because the distance between two ints can exceed an int: the full range gives
    // 4294967295.
    const auto count = static_cast<std::uint64_t>(std::int64_t{max} - min);
    return static_cast<int>(min + static_cast<std::int64_t>(NextBits() % count));
}

float RandomGenerator::Range(float min, float max) {
    // Rounding could carry the blend just past an end. Sorting the ends lets `min` be above `max`.
    return Math::Clamp(Math::LerpUnclamped(min, max, Value()), std::min(min, max), std::max(min, max));
}

float RandomGenerator::Value() {
    // The top 24 bits, which a float holds exactly. Dividing by the largest such number makes 1
    // reachable.
    return static_cast<float>(NextBits() >> 40) / 0xFFFFFF;
}

double RandomGenerator::NextDouble() {
    // 53 bits fill a double's precision; the largest result is 1 - 2^-53.
    return static_cast<double>(NextBits() >> 11) * 0x1p-53;
}

Vector2 RandomGenerator::InsideUnitCircle() {
    return InsideUnitBall<Vector2>(*this);
}

Vector3 RandomGenerator::InsideUnitSphere() {
    return InsideUnitBall<Vector3>(*this);
}

Vector3 RandomGenerator::OnUnitSphere() {
    return Normalized(InsideUnitSphere());
}

Quaternion RandomGenerator::Rotation() {
    // Directions in a four-dimensional ball are even, so the rotations are too.
    const auto point = InsideUnitBall<Vector4>(*this);
    return Normalized(Quaternion(point.w, point.x, point.y, point.z));
}

RandomGenerator& Random::Generator() {
    return Global<GlobalRandom>().Generator;
}

void Random::Seed(std::uint64_t seed) {
    // Generators made earlier keep their own state.
    Generator() = RandomGenerator(seed);
}

}  // namespace engine
