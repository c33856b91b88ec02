/*
 * Converts colours between floats and their text, byte and HSV forms. Content nodes hold either a
 * text for the same parser or a list of three or four numbers. Both hex outputs rest on `ToBytes`,
 * so they share its rounding.
 */
#include "engine/math/color.h"

#include <algorithm>
#include <charconv>
#include <utility>

#include <fmt/core.h>

#include "engine/core/node.h"

namespace engine {

namespace {

constexpr std::pair<std::string_view, Color> NamedColors[] = {
    {"clear", Colors::Clear},
    {"black", Colors::Black},
    {"gray", Colors::Gray},
    {"grey", Colors::Gray},
    {"white", Colors::White},
    {"red", Colors::Red},
    {"green", Colors::Green},
    {"blue", Colors::Blue},
    {"yellow", Colors::Yellow},
    {"cyan", Colors::Cyan},
    {"magenta", Colors::Magenta},
    {"orange", Color::FromRgb(0xFFA500)},
    {"purple", Color::FromRgb(0x800080)},
};

std::optional<Color> ParseHexColor(std::string_view digits) {
    // Up to four digits count as one per channel, more as two. A length that then fits neither
    // three nor four channels, such as 5, is refused.
    const std::size_t width = digits.size() <= 4 ? 1 : 2;
    if (digits.size() != 3 * width && digits.size() != 4 * width) return std::nullopt;

    std::array<std::uint8_t, 4> channels{0, 0, 0, 255};
    for (std::size_t index = 0; index * width < digits.size(); ++index) {
        const char* const first = digits.data() + index * width;
        // `from_chars` stops at the first character that is no hex digit, so an end short of the
        // full width reveals a bad one.
        if (std::from_chars(first, first + width, channels[index], 16).ptr != first + width) return std::nullopt;
        // Repeats the digit: F is 15 * 17 = 255.
        if (width == 1) channels[index] *= 0x11;
    }
    return Color::FromBytes(channels[0], channels[1], channels[2], channels[3]);
}

}  // namespace

Color Color::FromHsv(float hue, float saturation, float value) {
    // For hue 0 the positions are 5, 3 and 1, which clamp to 0, 1 and 1: red keeps the full value,
    // and green and blue lose the share that the saturation sets.
    const auto channel = [&](float sector) {
        const float position = Math::Repeat(sector + hue * 6, 6);
        return value * (1 - saturation * Math::Clamp01(std::min(position, 4 - position)));
    };
    return {channel(5), channel(3), channel(1)};
}

std::optional<Color> Color::Parse(std::string_view text) {
    if (text.starts_with('#')) return ParseHexColor(text.substr(1));
    for (const auto& [name, color] : NamedColors) {
        if (name == text) return color;
    }
    return std::nullopt;
}

std::array<std::uint8_t, 4> Color::ToBytes() const {
    // Adding a half before the cut rounds to the nearest byte: 0.5 gives 128.
    const auto toByte = [](float channel) { return Math::TruncateToInt<std::uint8_t>(channel * 255 + 0.5f); };
    return {toByte(r), toByte(g), toByte(b), toByte(a)};
}

std::string Color::ToHexRgb() const {
    return ToHexRgba().substr(0, 6);
}

std::string Color::ToHexRgba() const {
    const auto bytes = ToBytes();
    return fmt::format("{:02X}{:02X}{:02X}{:02X}", bytes[0], bytes[1], bytes[2], bytes[3]);
}

void ReadContent(const Node& node, Color& value) {
    std::optional<Color> color;
    if (node.IsScalar()) {
        color = Color::Parse(node.Text());
    } else if (node.IsList() && (node.Items().size() == 3 || node.Items().size() == 4)) {
        const auto& items = node.Items();
        // Three numbers make an opaque colour.
        color = Color{items[0].Float(), items[1].Float(), items[2].Float(), items.size() == 4 ? items[3].Float() : 1};
    }
    if (!color) node.Fail(R"(expected a colour: "#RRGGBB" or "#RRGGBBAA" in quotes, or [r, g, b, a])");
    value = *color;
}

}  // namespace engine
