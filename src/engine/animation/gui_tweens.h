#pragma once

#include "engine/animation/tweens.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/rect_transform.h"

namespace engine {

class LayoutElement;
class ScrollView;
class Slider;

namespace Tweens {

// Properties for `To`, `Punch`, `Shake` and `Path`.
TweenProperty AnchoredPositionOf(Weak<RectTransform> rect);
TweenProperty SizeDeltaOf(Weak<RectTransform> rect);
TweenProperty AlphaOf(Weak<CanvasGroup> group);
TweenProperty ColorOf(Weak<Graphic> graphic);
TweenProperty FillOf(Weak<Image> image);

/// The anchored position.
Tween Slide(Weak<RectTransform> rect, Vector2 to, float seconds);
Tween Slide(Weak<RectTransform> rect, Along axis, float to, float seconds);
/// The size delta.
Tween Resize(Weak<RectTransform> rect, Vector2 to, float seconds);
Tween Resize(Weak<RectTransform> rect, Along axis, float to, float seconds);
Tween PreferredSize(Weak<LayoutElement> element, Vector2 to, float seconds);
Tween Flex(Weak<LayoutElement> element, Vector2 to, float seconds);

Tween Fade(Weak<CanvasGroup> group, float alpha, float seconds);
/// An image or a text.
Tween Fade(Weak<Graphic> graphic, float alpha, float seconds);
Tween Tint(Weak<Graphic> graphic, Color to, float seconds);
Tween Fill(Weak<Image> image, float amount, float seconds);

/// The slider notifies at each step.
Tween SliderValue(Weak<Slider> slider, float to, float seconds);
/// The normalised position.
Tween Scroll(Weak<ScrollView> view, Along axis, float to, float seconds);

}  // namespace Tweens

}  // namespace engine
