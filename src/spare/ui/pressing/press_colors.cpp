/*
 * Two press handlers recolour lists of graphics. Both have a Paint that takes a pointer to a
 * colour member, so one loop serves each of the colours. The toggle form also follows the toggle's
 * value, and shows extra objects between press and release.
 */
#include "spare/ui/pressing/press_colors.h"

#include "engine/core/describe.h"

namespace ui {

DESCRIBE(ColorEffectBlock, FIELD(NormalColor), FIELD(PressColor));
DESCRIBE(ClickEffectImage, FIELD(Image));
DESCRIBE(ClickableEffect, FIELD(selectable), FIELD(effectImages));
DESCRIBE(EffectButtonData, FIELD(targetGraphics), FIELD(normalColor), FIELD(pressedColor), FIELD(normalColorsToggle));
DESCRIBE(ButtonToggleEffect, FIELD(_datas), FIELD(GOActive), FIELD(isToggle));

void ClickableEffect::Paint(Color ColorEffectBlock::* color) const {
    if (!selectable->IsInteractable()) return;
    for (const auto& effect : effectImages) effect.Image->SetColor(effect.*color);
}

void ButtonToggleEffect::SetActiveGO(bool active) {
    for (const auto& object : GOActive) object->SetActive(active);
}

void ButtonToggleEffect::OnPointerDown(const PointerEvent&) {
    if (!Responds()) return;
    SetPressedColor();
    SetActiveGO(true);
}

void ButtonToggleEffect::OnPointerUp(const PointerEvent&) {
    if (!Responds()) return;
    // A plain button always returns to its normal colour. A toggle goes by its state, so one that
    // is off gets normalColorsToggle.
    ToggleValueChanged(!isToggle || toggle->IsOn());
    SetActiveGO(false);
}

void ButtonToggleEffect::WhenStarted() {
    if (isToggle) toggle = Find<Toggle>();
    // Empty for a plain button, and also when isToggle is set but the object has no toggle;
    // Responds then keeps the component silent.
    if (!toggle) return;

    toggle->OnValueChanged += Bind(this, &ButtonToggleEffect::ToggleValueChanged);
    // The event tells only of later changes, so the starting state is painted here.
    ToggleValueChanged(toggle->IsOn());
}

void ButtonToggleEffect::ToggleValueChanged(bool isOn) {
    if (Responds()) isOn ? SetNormalColor() : SetNormalColorsToggle();
}

void ButtonToggleEffect::Paint(Color EffectButtonData::* color) const {
    for (const auto& data : _datas) data.targetGraphics->SetColor(data.*color);
}

}  // namespace ui
