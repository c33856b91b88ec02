#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/math/vector.h"

namespace engine {

/// Red, green, blue and alpha from 0 to 1, as an artist picks them: sRGB, not premultiplied. A glow may exceed 1.
struct Color {
    float r = 0;
    float g = 0;
    float b = 0;
    float a = 1;

    static constexpr Color FromBytes(int red, int green, int blue, int alpha = 255) {
        return {red / 255.0f, green / 255.0f, blue / 255.0f, alpha / 255.0f};
    }
    /// An opaque colour from 0xRRGGBB.
    static constexpr Color FromRgb(int rgb) { return FromBytes(rgb >> 16 & 255, rgb >> 8 & 255, rgb & 255); }
    /// All three run from 0 to 1.
    static Color FromHsv(float hue, float saturation, float value);
    /// "#RGB", "#RGBA", "#RRGGBB", "#RRGGBBAA", or a name such as "red".
    static std::optional<Color> Parse(std::string_view text);

    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    Vector4 ToVector() const { return {r, g, b, a}; }
    std::array<std::uint8_t, 4> ToBytes() const;
    /// "RRGGBB" and "RRGGBBAA", without a "#".
    std::string ToHexRgb() const;
    std::string ToHexRgba() const;

    // Arithmetic includes alpha.
    constexpr Color operator+(Color other) const { return {r + other.r, g + other.g, b + other.b, a + other.a}; }
    constexpr Color operator-(Color other) const { return {r - other.r, g - other.g, b - other.b, a - other.a}; }
    constexpr Color operator*(Color other) const { return {r * other.r, g * other.g, b * other.b, a * other.a}; }
    constexpr Color operator*(float factor) const { return {r * factor, g * factor, b * factor, a * factor}; }
    bool operator==(const Color&) const = default;
};

namespace Colors {
inline constexpr Color Clear{0, 0, 0, 0};
inline constexpr Color Black{0, 0, 0};
inline constexpr Color Gray{0.5f, 0.5f, 0.5f};
inline constexpr Color White{1, 1, 1};
inline constexpr Color Red{1, 0, 0};
inline constexpr Color Green{0, 1, 0};
inline constexpr Color Blue{0, 0, 1};
inline constexpr Color Yellow{1, 1, 0};
inline constexpr Color Cyan{0, 1, 1};
inline constexpr Color Magenta{1, 0, 1};
}  // namespace Colors

constexpr Color LerpUnclamped(Color from, Color to, float t) {
    return from + (to - from) * t;
}
constexpr Color Lerp(Color from, Color to, float t) {
    return LerpUnclamped(from, to, Math::Clamp01(t));
}

/// What `Color::Parse` reads, or `[r, g, b]` or `[r, g, b, a]`.
void ReadContent(const Node& node, Color& value);

}  // namespace engine
