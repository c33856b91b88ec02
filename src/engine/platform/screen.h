#pragma once

#include "engine/core/event.h"
#include "engine/math/rect.h"

/// The surface that the game is drawn on, in pixels from the bottom left. It is 540 by 960 until someone resizes it,
/// also when nothing is drawn.
namespace engine::Screen {

int Width();
int Height();
Vector2 Size();
/// The part that no notch or system bar covers.
Rect SafeArea();

/// Raised after the size or the safe area has changed.
Event<>& OnResized();

// For the window, the driver and tests.

/// A size without area, as that of a minimised window, is ignored.
void Resize(int width, int height);
/// The pixels that are covered at each edge.
void SetSafeInsets(int left, int bottom, int right, int top);

}  // namespace engine::Screen
