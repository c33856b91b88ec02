#pragma once

#include "engine/math/vector.h"

namespace engine {

/// A corner, an edge or the middle of a box. Content writes `top-left`, `top`, `center` and so on.
enum class Alignment { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };

/// Where that is in a box that runs from (0, 0) at the bottom left to (1, 1).
Vector2 AlignmentPoint(Alignment alignment);

/// Distances inward from the edges of a box. Content writes one number for all, `[horizontal, vertical]`,
/// `[left, top, right, bottom]`, or a map of some of those four names.
struct Insets {
    Vector2 Low() const { return {Left, Bottom}; }
    Vector2 High() const { return {Right, Top}; }
    Vector2 Total() const { return Low() + High(); }

    bool operator==(const Insets&) const = default;

    float Left = 0;
    float Top = 0;
    float Right = 0;
    float Bottom = 0;
};

void ReadContent(const Node& node, Alignment& alignment);
void ReadContent(const Node& node, Insets& insets);

}  // namespace engine
