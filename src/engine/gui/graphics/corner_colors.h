#pragma once

#include "engine/gui/graphics/gui_mesh.h"

namespace engine {

/// A gradient over a rectangle. Content writes `[top, bottom]`, `{left: ..., right: ...}` or
/// `[top left, top right, bottom left, bottom right]`.
struct CornerColors {
    static CornerColors Vertical(Color top, Color bottom) { return {top, top, bottom, bottom}; }
    static CornerColors Horizontal(Color left, Color right) { return {left, right, left, right}; }

    /// (0, 0) is the bottom left corner and (1, 1) the top right.
    Color At(Vector2 point) const {
        return Lerp(Lerp(BottomLeft, BottomRight, point.x), Lerp(TopLeft, TopRight, point.x), point.y);
    }

    /// Colours a quad with this gradient times `tint`.
    void Apply(GuiQuad& quad, Color tint) const;

    bool operator==(const CornerColors&) const = default;

    Color TopLeft = Colors::White;
    Color TopRight = Colors::White;
    Color BottomLeft = Colors::White;
    Color BottomRight = Colors::White;
};

void ReadContent(const Node& node, CornerColors& colors);

}  // namespace engine
