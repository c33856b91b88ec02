/*
 * Tints the corners of a quad with a gradient and reads gradients from content, as a map of two
 * sides or a list of colours.
 */
#include "engine/gui/graphics/corner_colors.h"

#include "engine/core/node.h"

namespace engine {

void CornerColors::Apply(GuiQuad& quad, Color tint) const {
    // The quad runs clockwise from the bottom left, unlike the fields, which go row by row from
    // the top.
    quad[0].Tint = BottomLeft * tint;
    quad[1].Tint = TopLeft * tint;
    quad[2].Tint = TopRight * tint;
    quad[3].Tint = BottomRight * tint;
}

void ReadContent(const Node& node, CornerColors& colors) {
    const auto read = [](const Node& written) {
        Color color;
        ReadContent(written, color);
        return color;
    };
    if (node.IsMap()) {
        colors = CornerColors::Horizontal(read(node.At("left")), read(node.At("right")));
        return;
    }

    const auto& items = node.Items();
    switch (items.size()) {
        // An empty list means the default, white at each corner.
        case 0: colors = {}; break;
        case 2: colors = CornerColors::Vertical(read(items[0]), read(items[1])); break;
        // The list has the order of the fields, so it fills them directly.
        case 4: colors = {read(items[0]), read(items[1]), read(items[2]), read(items[3])}; break;
        default: node.Fail("expected two or four colours");
    }
}

}  // namespace engine
