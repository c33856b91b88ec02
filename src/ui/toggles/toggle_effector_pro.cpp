#include "ui/toggles/toggle_effector_pro.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"

namespace ui {

DESCRIBE(BaseToggleEffect);
DESCRIBE(ToggleColorEffect, FIELD(_colorOn), FIELD(_colorOff), FIELD(_isSmooth), FIELD(_smoothTime));
DESCRIBE(TE_ImageEffect, FIELD(_image));
DESCRIBE(TE_TMPEffect, FIELD(_textUI));
DESCRIBE(ToggleEffectorPro, FIELD(_toggle), FIELD(_effectors), FIELD(OnValueChange), METHOD(SetActiveWithoutNotify));

void ToggleColorEffect::PlayAnim(bool isOn) {
    if (!_isSmooth) return SetActiveWithoutNotify(isOn);
    _fade.Kill();
    _fade = Tweens::Tint(Target(), isOn ? _colorOn : _colorOff, _smoothTime).Unscaled();
}

void ToggleColorEffect::SetActiveWithoutNotify(bool isOn) {
    _fade.Kill();
    Target()->SetColor(isOn ? _colorOn : _colorOff);
}

void ToggleEffectorPro::SetActiveWithoutNotify(bool isOn) {
    _toggle->SetIsOnWithoutNotify(isOn);
    for (const auto& effector : _effectors) effector->SetActiveWithoutNotify(isOn);
}

void ToggleEffectorPro::PlayToggleAnim(bool isOn) {
    for (const auto& effector : _effectors) effector->PlayAnim(isOn);
    OnValueChange.Raise(isOn);
}

void ToggleEffectorPro::WhenCreated() {
    if (_effectors.empty()) _effectors = FindAllInChildren<BaseToggleEffect>(Inactive::Include);
    SetActiveWithoutNotify(_toggle->IsOn());
    _toggle->OnValueChanged += Bind(this, &ToggleEffectorPro::PlayToggleAnim);
}

}  // namespace ui
