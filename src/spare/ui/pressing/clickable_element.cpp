/*
 * Pointer events set the pressed and inside flags and then call UpdateState, which a subclass
 * overrides to draw the result. ColorButton does so by fading its image to the colour that fits
 * the pressed flag. Clicks go to InvokeClick only while input is accepted.
 */
#include "spare/ui/pressing/clickable_element.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"

namespace ui {

DESCRIBE(ClickableElement, FIELD(_image).Optional());
DESCRIBE(BaseButton);
DESCRIBE(ColorButton, FIELD(NormalColor), FIELD(PressColor));

namespace {

constexpr float ColorFadeSeconds = 0.1f;

}  // namespace

ClickableElement::ClickableElement() : Control(Colors::White, Colors::White) {}

void ClickableElement::OnPointerDown(const PointerEvent& event) {
    Control::OnPointerDown(event);
    _isPointerDown = true;
    if (AcceptsInput()) UpdateState(false);
}

void ClickableElement::OnPointerUp(const PointerEvent& event) {
    Control::OnPointerUp(event);
    _isPointerDown = false;
    // Unlike a press, a release redraws even when input is no longer accepted; otherwise an
    // element locked while held would keep its pressed look.
    UpdateState(false);
}

void ClickableElement::OnPointerClick(const PointerEvent&) {
    if (AcceptsInput()) InvokeClick();
}

void ClickableElement::WhenEnabled() {
    Control::WhenEnabled();
    if (!_image) _image = Find<Image>();
    UpdateState(true);
}

void ClickableElement::WhenDisabled() {
    // The release may not arrive once the element is disabled, so the next enabling must not find
    // it pressed.
    _isPointerDown = _isPointerInside = false;
    Control::WhenDisabled();
}

void ClickableElement::SetPointerInside(bool isInside) {
    if (!_isPointerDown) return;
    _isPointerInside = isInside;
    if (AcceptsInput()) UpdateState(false);
}

void ColorButton::StartColorTween(Color targetColor, bool instant) {
    // The old fade goes first, or it would go on writing over a colour set at once.
    _fade.Kill();
    if (!_image) return;
    if (instant) return _image->SetColor(targetColor);
    _fade = Tweens::Tint(_image, targetColor, ColorFadeSeconds).With(Ease::Linear).Unscaled();
}

void ColorButton::UpdateState(bool /*instant*/) {
    StartColorTween(IsPointerDown() ? PressColor : NormalColor, false);
}

}  // namespace ui
