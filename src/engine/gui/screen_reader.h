#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/weak.h"
#include "engine/math/rect.h"

namespace engine {

class SceneObject;

/// Tells what a player would see of the GUI, without drawing it. For the driver and tests. What a press would hit is
/// `PointerRouter`'s to say.
namespace ScreenReader {

/// The pixels in which the object and its descendants show, after clipping; nothing when all of it is hidden,
/// transparent or off the screen. Whether something else covers it does not count.
std::optional<Rect> VisibleArea(Weak<SceneObject> object);

/// The topmost visible object of that name. "Shop/Buy" is a Buy anywhere below a Shop. Absent when there is none.
Weak<SceneObject> Find(std::string_view path);
/// The object of the topmost visible text that reads exactly so.
Weak<SceneObject> FindText(std::string_view text);

/// The middle of `VisibleArea`, or failing that another point of it, at which a press reaches the object: its own
/// graphic, a descendant's, or that of the control that it is part of. Nothing when it is hidden or covered.
std::optional<Vector2> PressPoint(Weak<SceneObject> object);

/// Without their tags, in drawing order.
std::vector<std::string> VisibleTexts();

}  // namespace ScreenReader

}  // namespace engine
