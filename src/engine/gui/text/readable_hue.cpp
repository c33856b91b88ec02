/*
 * Moves a colour that lies near a pure hue towards its readable one; the first entry within reach
 * decides.
 */
#include "engine/gui/text/readable_hue.h"

#include <array>

namespace engine {

namespace {

struct PureHue {
    Color Pure;
    Color Readable;
};

constexpr std::array<PureHue, 4> PureHues{{{Colors::Red, Color::FromRgb(0xFF4D5E)},
                                           {Colors::Green, Color::FromRgb(0x4CD97B)},
                                           {Color::FromRgb(0x60FF00), Color::FromRgb(0x4CD97B)},
                                           {Colors::Yellow, Color::FromRgb(0xFFC933)}}};

}  // namespace

Color ReadableHue(Color color) {
    constexpr float Reach = 0.25f;
    for (const auto& [pure, readable] : PureHues) {
        // At distance 0 the whole shift applies, at 0.125 half of it, and from 0.25 none. Sharing
        // the alpha keeps transparency out of the distance.
        const float nearness = 1 - glm::distance(color.ToVector(), pure.WithAlpha(color.a).ToVector()) / Reach;
        if (nearness > 0) return (color + (readable - pure) * nearness).WithAlpha(color.a);
    }
    return color;
}

}  // namespace engine
