#include "engine/gui/text/distance_field.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

constexpr float FarAway = 1e9f;

/// Squared distances to the nearest seed. Only those within `reach` matter, so each axis is a short, plain search.
class SquaredDistances {
public:
    SquaredDistances(int width, int height) : _width(width), _height(height), _values(width * height, FarAway) {}

    float& At(int x, int y) { return _values[y * _width + x]; }

    void Spread(int reach) {
        SpreadAlong(1, 0, reach);
        SpreadAlong(0, 1, reach);
    }

private:
    void SpreadAlong(int stepX, int stepY, int reach) {
        const std::vector<float> before = _values;
        for (int offset = 1; offset <= reach; ++offset) {
            const auto cost = static_cast<float>(offset * offset);
            const int shift = offset * (stepY * _width + stepX);
            for (int y = 0; y + offset * stepY < _height; ++y) {
                const float* const from = before.data() + y * _width;
                float* const to = _values.data() + y * _width;
                const int count = _width - offset * stepX;
                for (int x = 0; x < count; ++x) to[x] = std::min(to[x], from[x + shift] + cost);
                for (int x = 0; x < count; ++x) to[x + shift] = std::min(to[x + shift], from[x] + cost);
            }
        }
    }

    int _width;
    int _height;
    std::vector<float> _values;
};

}  // namespace

GlyphBitmap ToDistanceField(const GlyphBitmap& glyph, int spread) {
    GlyphBitmap field{.Width = glyph.Width + 2 * spread,
                      .Height = glyph.Height + 2 * spread,
                      .Left = glyph.Left - spread,
                      .Top = glyph.Top + spread};
    const auto coverageAt = [&](int x, int y) {
        x -= spread;
        y -= spread;
        const bool within = x >= 0 && y >= 0 && x < glyph.Width && y < glyph.Height;
        return within ? static_cast<float>(glyph.Coverage[y * glyph.Width + x]) / 255.0f : 0.0f;
    };

    // A partly covered pixel tells how far the edge is from its centre, which keeps curves smooth.
    SquaredDistances toInk(field.Width, field.Height);
    SquaredDistances toPaper(field.Width, field.Height);
    for (int y = 0; y < field.Height; ++y) {
        for (int x = 0; x < field.Width; ++x) {
            const float inside = coverageAt(x, y) - 0.5f;
            if (inside > -0.5f) toInk.At(x, y) = inside < 0 ? inside * inside : 0;
            if (inside < 0.5f) toPaper.At(x, y) = inside > 0 ? inside * inside : 0;
        }
    }
    toInk.Spread(spread);
    toPaper.Spread(spread);

    field.Coverage.reserve(static_cast<std::size_t>(field.Width) * field.Height);
    for (int y = 0; y < field.Height; ++y) {
        for (int x = 0; x < field.Width; ++x) {
            const float depth = std::sqrt(toPaper.At(x, y)) - std::sqrt(toInk.At(x, y));
            const float value = std::clamp(0.5f + 0.5f * depth / static_cast<float>(spread), 0.0f, 1.0f);
            field.Coverage.push_back(static_cast<std::uint8_t>(std::lround(value * 255.0f)));
        }
    }
    return field;
}

}  // namespace engine
