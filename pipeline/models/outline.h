#pragma once

#include <vector>

#include "pipeline/models/part_fields.h"
#include "pipeline/models/solid.h"

namespace pipeline {

/// A flat shape's corners in order; it may be concave.
using Outline = std::vector<Vector2>;

Outline ReadOutline(const Node& points, std::size_t least);

/// The outline at depth `z`, with each edge moved inward by `inset`.
Ring InsetRing(const Outline& outline, float z, float inset);

/// Replaces each corner by a curve that begins up to `radius` before it.
Outline WithRoundCorners(const Outline& outline, float radius);

}  // namespace pipeline
