#include "ui/pressing/press_colors.h"

#include "engine/core/describe.h"

namespace ui {

DESCRIBE(ColorEffectBlock, FIELD(NormalColor), FIELD(PressColor));
DESCRIBE(ClickEffectImage, FIELD(Image));
DESCRIBE(ClickableEffect, FIELD(_selectable), FIELD(_effectImages));
DESCRIBE(EffectButtonData, FIELD(TargetGraphics), FIELD(NormalColor), FIELD(PressedColor), FIELD(NormalColorsToggle));
DESCRIBE(ButtonToggleEffect, FIELD(_datas), FIELD(_goActive), FIELD(_isToggle));

void ClickableEffect::Paint(Color ColorEffectBlock::* color) const {
    if (!_selectable->IsInteractable()) return;
    for (const auto& effect : _effectImages) effect.Image->SetColor(effect.*color);
}

void ButtonToggleEffect::SetActiveGO(bool active) {
    for (const auto& object : _goActive) object->SetActive(active);
}

void ButtonToggleEffect::OnPointerDown(const PointerEvent&) {
    if (!Responds()) return;
    SetPressedColor();
    SetActiveGO(true);
}

void ButtonToggleEffect::OnPointerUp(const PointerEvent&) {
    if (!Responds()) return;
    ToggleValueChanged(!_isToggle || _toggle->IsOn());
    SetActiveGO(false);
}

void ButtonToggleEffect::WhenStarted() {
    if (_isToggle) _toggle = Find<Toggle>();
    if (!_toggle) return;

    _toggle->OnValueChanged += Bind(this, &ButtonToggleEffect::ToggleValueChanged);
    ToggleValueChanged(_toggle->IsOn());
}

void ButtonToggleEffect::ToggleValueChanged(bool isOn) {
    if (Responds()) isOn ? SetNormalColor() : SetNormalColorsToggle();
}

void ButtonToggleEffect::Paint(Color EffectButtonData::* color) const {
    for (const auto& data : _datas) data.TargetGraphics->SetColor(data.*color);
}

}  // namespace ui
