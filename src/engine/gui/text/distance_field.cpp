/*
 * Converts a glyph's coverage into signed distances by finding where coverage crosses one half
 * between neighbouring pixel centres and measuring from the line pieces that join those crossings.
 * `EdgeDistances` does this in its constructor: each square of four centres adds its pieces, and
 * each piece lowers the squared distances of the pixels around it. `ToDistanceField` then reads
 * one signed distance per pixel and packs it into a byte.
 */
#include "engine/gui/text/distance_field.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/math/vector.h"

namespace engine {

namespace {

/// Traces the glyph's edge between the pixel centres, to a fraction of a pixel, and measures from that.
class EdgeDistances {
public:
    // Distances start at the square of `spread`, the furthest that the result can express, so
    // pixels far from an edge stay fully inside or outside. `_squared` is sized from `_width` and
    // `_height` and must stay declared after them.
    EdgeDistances(const GlyphBitmap& glyph, int spread)
        : _glyph(glyph),
          _spread(spread),
          _width(glyph.Width + 2 * spread),
          _height(glyph.Height + 2 * spread),
          _squared(static_cast<std::size_t>(_width) * _height, static_cast<float>(spread * spread)) {
        for (int y = 0; y + 1 < _height; ++y) {
            for (int x = 0; x + 1 < _width; ++x) TraceSquare(x, y);
        }
    }

    /// Negative outside the glyph.
    float DepthAt(int x, int y) const {
        // The stored distances have no sign; the pixel's own coverage supplies it.
        return std::copysign(std::sqrt(_squared[y * _width + x]), CoverageAt(x, y) - 0.5f);
    }

private:
    // Takes positions in the enlarged field. Outside the bitmap coverage is 0, so ink that touches
    // its border still gets an edge there.
    float CoverageAt(int x, int y) const {
        x -= _spread;
        y -= _spread;
        const bool within = x >= 0 && y >= 0 && x < _glyph.Width && y < _glyph.Height;
        return within ? static_cast<float>(_glyph.Coverage[y * _glyph.Width + x]) / 255.0f : 0.0f;
    }

    /// The edge within the square of four neighbouring pixel centres.
    void TraceSquare(int x, int y) {
        // The corners in turn, with the first repeated to close the loop.
        static constexpr std::array<int, 5> across{0, 1, 1, 0, 0};
        static constexpr std::array<int, 5> down{0, 0, 1, 1, 0};
        std::array<Vector2, 4> crossings;
        std::size_t count = 0;
        for (std::size_t side = 0; side < 4; ++side) {
            const float from = CoverageAt(x + across[side], y + down[side]);
            const float to = CoverageAt(x + across[side + 1], y + down[side + 1]);
            if ((from < 0.5f) == (to < 0.5f)) continue;

            // The ink in the two pixels together says how far it reaches from the inner one's centre.
            const float reach = from + to - 0.5f;
            // Coverages of 1 and 0.2 give a reach of 0.7, so the crossing lies 0.7 of the way
            // along; in the opposite direction it is 0.3, the same point.
            crossings[count++] = Lerp(Vector2(x + across[side], y + down[side]),
                                      Vector2(x + across[side + 1], y + down[side + 1]), from > to ? reach : 1 - reach);
        }
        // A closed loop crosses the threshold an even number of times, so the crossings always
        // pair up.
        for (std::size_t first = 0; first < count; first += 2)
            MeasureFrom(crossings[first], crossings[first + 1], x, y);
    }

    void MeasureFrom(Vector2 start, Vector2 end, int squareX, int squareY) {
        const Vector2 along = end - start;
        // The lower bound keeps the division defined when both crossings coincide.
        const float inverseLength = 1.0f / std::max(SqrLength(along), Vectors::Tolerance);
        // Pixels further out cannot beat the starting value. With a spread of 4, square 10 covers
        // columns 7 to 14; column 6 is already 4 away from it.
        const int endX = std::min(squareX + _spread + 1, _width);
        const int endY = std::min(squareY + _spread + 1, _height);
        for (int y = std::max(squareY - _spread + 1, 0); y < endY; ++y) {
            for (int x = std::max(squareX - _spread + 1, 0); x < endX; ++x) {
                const Vector2 offset = Vector2(x, y) - start;
                const float squared = SqrLength(offset - along * Math::Clamp01(Dot(offset, along) * inverseLength));
                _squared[y * _width + x] = std::min(_squared[y * _width + x], squared);
            }
        }
    }

    const GlyphBitmap& _glyph;
    int _spread;
    int _width;
    int _height;
    std::vector<float> _squared;
};

}  // namespace

GlyphBitmap ToDistanceField(const GlyphBitmap& glyph, int spread) {
    GlyphBitmap field{.Width = glyph.Width + 2 * spread,
                      .Height = glyph.Height + 2 * spread,
                      .Left = glyph.Left - spread,
                      .Top = glyph.Top + spread};
    const EdgeDistances distances(glyph, spread);

    field.Coverage.reserve(static_cast<std::size_t>(field.Width) * field.Height);
    for (int y = 0; y < field.Height; ++y) {
        for (int x = 0; x < field.Width; ++x) {
            // Depth stays within `spread` either way, so the value stays within 0 to 1 and fits
            // the byte. With a spread of 4, a depth of -2 gives 0.25, stored as 64.
            const float value = 0.5f + 0.5f * distances.DepthAt(x, y) / static_cast<float>(spread);
            field.Coverage.push_back(static_cast<std::uint8_t>(std::lround(value * 255.0f)));
        }
    }
    return field;
}

}  // namespace engine
