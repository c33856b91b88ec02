#pragma once

#include "engine/gui/rect_transform.h"
#include "menu/layer.h"

namespace menu {

/// Lays a wide card over a cell of the same sideways list, which scrolls in so many seconds until all of the card is in
/// view. At the list's end it reaches over the cells before that one instead.
void PlaceOver(Weak<RectTransform> card, const RectTransform& cell, float scrollSeconds = 0);

}  // namespace menu
