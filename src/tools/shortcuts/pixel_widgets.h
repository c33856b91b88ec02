#pragma once

#include <string>

#include "engine/gui/controls/button.h"
#include "engine/gui/rect_transform.h"
#include "tools/layer.h"

/// Widgets that stand at pixel positions, whatever the scale of their canvas. Positions count from the top left.
namespace tools::PixelWidgets {

/// The rectangle's parent must fill the canvas.
void Place(Weak<RectTransform> rect, Vector2 corner, Vector2 size);

/// A copy of a button's template, with a text on it.
Weak<Button> AddButton(Weak<Button> original, Weak<SceneMember> parent, Vector2 corner, Vector2 size, std::string label,
                       Action<> click);

}  // namespace tools::PixelWidgets
