/*
 * Computes gradient noise: each corner of the cell around a point contributes a slope picked by
 * hash, and faded blends join the four. Nothing is stored, so the same coordinates give the same
 * value.
 */
#include "engine/math/noise.h"

#include <cstdint>

#include "engine/math/random.h"
#include "engine/math/scalar.h"

namespace engine::Math {

namespace {

/// The height, at an offset from a lattice point, of the diagonal slope that the point's hash picks.
float LatticeSlope(std::uint32_t column, std::uint32_t row, float offsetX, float offsetY) {
    // Column and row fill separate halves of the seed, so no two lattice points share one.
    const auto hash = RandomGenerator(std::uint64_t{column} << 32 | row).NextBits();
    return (hash & 1 ? offsetX : -offsetX) + (hash & 2 ? offsetY : -offsetY);
}

float QuinticFade(float t) {
    // Its first and second derivatives are 0 at 0 and 1, which hides the seams between cells.
    return t * t * t * (t * (t * 6 - 15) + 10);
}

}  // namespace

float PerlinNoise(float x, float y) {
    // Unsigned, so that `column + 1` wraps round instead of overflowing.
    const auto column = static_cast<std::uint32_t>(FloorToInt(x));
    const auto row = static_cast<std::uint32_t>(FloorToInt(y));
    const float u = x - std::floor(x);
    const float v = y - std::floor(y);

    const float bottom = Lerp(LatticeSlope(column, row, u, v), LatticeSlope(column + 1, row, u - 1, v), QuinticFade(u));
    const float top =
        Lerp(LatticeSlope(column, row + 1, u, v - 1), LatticeSlope(column + 1, row + 1, u - 1, v - 1), QuinticFade(u));
    // The blend lies in -1..1, and the clamp takes off rounding.
    return Clamp01(0.5f + 0.5f * Lerp(bottom, top, QuinticFade(v)));
}

}  // namespace engine::Math
