/*
 * Builds the tweens of GUI components. The functions that end in `Of` join a component's getter
 * and setter into a `TweenProperty`; the others hand such a property to `To` with a target and a
 * duration, first narrowing it with `Only` or `Alpha` where a single number is to move. Clip
 * tracks drive their objects through the same `Of` functions, so a change to one of these also
 * changes what clips do.
 */
#include "engine/animation/gui_tweens.h"

#include "engine/gui/controls/scroll_view.h"
#include "engine/gui/controls/slider.h"
#include "engine/gui/layout/layout_element.h"

namespace engine {

TweenProperty Tweens::AnchoredPositionOf(Weak<RectTransform> rect) {
    return TweenProperty::Of(rect, &RectTransform::AnchoredPosition, &RectTransform::SetAnchoredPosition);
}

TweenProperty Tweens::SizeDeltaOf(Weak<RectTransform> rect) {
    return TweenProperty::Of(rect, &RectTransform::SizeDelta, &RectTransform::SetSizeDelta);
}

TweenProperty Tweens::AlphaOf(Weak<CanvasGroup> group) {
    return TweenProperty::Of(group, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha);
}

TweenProperty Tweens::ColorOf(Weak<Graphic> graphic) {
    return TweenProperty::Of(graphic, &Graphic::GetColor, &Graphic::SetColor);
}

TweenProperty Tweens::FillOf(Weak<Image> image) {
    return TweenProperty::Of(image, &Image::FillAmount, &Image::SetFillAmount);
}

Tween Tweens::Slide(Weak<RectTransform> rect, Vector2 to, float seconds) {
    return To(AnchoredPositionOf(rect), to, seconds);
}

// Narrowed to one axis, the property takes a single number as its target instead of a vector.
Tween Tweens::Slide(Weak<RectTransform> rect, Along axis, float to, float seconds) {
    return To(AnchoredPositionOf(rect).Only(axis), to, seconds);
}

Tween Tweens::Resize(Weak<RectTransform> rect, Vector2 to, float seconds) {
    return To(SizeDeltaOf(rect), to, seconds);
}

Tween Tweens::Resize(Weak<RectTransform> rect, Along axis, float to, float seconds) {
    return To(SizeDeltaOf(rect).Only(axis), to, seconds);
}

// Built on the spot, as are those for `Flex`, the slider and the scroll view: clips have no
// property for them, so they need no `Of` function.
Tween Tweens::PreferredSize(Weak<LayoutElement> element, Vector2 to, float seconds) {
    return To(TweenProperty::Of(element, &LayoutElement::PreferredSize, &LayoutElement::SetPreferredSize), to, seconds);
}

Tween Tweens::Flex(Weak<LayoutElement> element, Vector2 to, float seconds) {
    return To(TweenProperty::Of(element, &LayoutElement::Flex, &LayoutElement::SetFlex), to, seconds);
}

Tween Tweens::Fade(Weak<CanvasGroup> group, float alpha, float seconds) {
    return To(AlphaOf(group), alpha, seconds);
}

// A graphic has its opacity within its colour, so only that part is driven, whereas a canvas
// group's alpha is a number of its own.
Tween Tweens::Fade(Weak<Graphic> graphic, float alpha, float seconds) {
    return To(ColorOf(graphic).Alpha(), alpha, seconds);
}

// Drives the whole colour including its alpha: a target with an alpha of 0 also fades the graphic
// out.
Tween Tweens::Tint(Weak<Graphic> graphic, Color to, float seconds) {
    return To(ColorOf(graphic), to, seconds);
}

Tween Tweens::Fill(Weak<Image> image, float amount, float seconds) {
    return To(FillOf(image), amount, seconds);
}

Tween Tweens::SliderValue(Weak<Slider> slider, float to, float seconds) {
    return To(TweenProperty::Of(slider, &Slider::Value, &Slider::SetValue), to, seconds);
}

// The position covers both axes; `Only` picks the one to scroll along.
Tween Tweens::Scroll(Weak<ScrollView> view, Along axis, float to, float seconds) {
    const auto position = TweenProperty::Of(view, &ScrollView::NormalizedPosition, &ScrollView::SetNormalizedPosition);
    return To(position.Only(axis), to, seconds);
}

}  // namespace engine
