#pragma once

#include "engine/core/node.h"
#include "pipeline/layer.h"

namespace pipeline {

/// The key under which an object collects `anchor`, `size`, `margin` and the like. Templates, styles and overrides may
/// each give some of them, so they become a `RectTransform` only when the object is complete.
inline constexpr const char* RectWishKey = "rect";

/// Whether the object says where in its parent it goes, which takes it out of the parent's layout.
bool IsAnchored(const Node& object);

/// Turns what was collected into a `RectTransform` and, for an axis that fits its content, a `FitToContent`. Fields
/// that the object writes out itself stay as they are.
void ResolveRectWish(Node& object);

}  // namespace pipeline
