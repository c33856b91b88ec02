#include "ui/toggles/toggle_effector_pro.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"

namespace ui {

DESCRIBE(BaseToggleEffect);
DESCRIBE(ToggleColorEffect, FIELD(colorOn), FIELD(colorOff), FIELD(isSmooth), FIELD(smoothTime));
DESCRIBE(TE_ImageEffect, FIELD(image));
DESCRIBE(TE_TMPEffect, FIELD(textUI));
DESCRIBE(ToggleEffectorPro, FIELD(toggle), FIELD(effectors), FIELD(OnValueChange), METHOD(SetActiveWithoutNotify));

void ToggleColorEffect::PlayAnim(bool isOn) {
    if (!isSmooth) return SetActiveWithoutNotify(isOn);
    _fade.Kill();
    _fade = Tweens::Tint(Target(), isOn ? colorOn : colorOff, smoothTime).Unscaled();
}

void ToggleColorEffect::SetActiveWithoutNotify(bool isOn) {
    _fade.Kill();
    Target()->SetColor(isOn ? colorOn : colorOff);
}

void ToggleEffectorPro::SetActiveWithoutNotify(bool isOn) {
    toggle->SetIsOnWithoutNotify(isOn);
    for (const auto& effector : effectors) effector->SetActiveWithoutNotify(isOn);
}

void ToggleEffectorPro::PlayToggleAnim(bool isOn) {
    for (const auto& effector : effectors) effector->PlayAnim(isOn);
    OnValueChange.Raise(isOn);
}

void ToggleEffectorPro::WhenCreated() {
    if (effectors.empty()) effectors = FindAllInChildren<BaseToggleEffect>(Inactive::Include);
    SetActiveWithoutNotify(toggle->IsOn());
    toggle->OnValueChanged += Bind(this, &ToggleEffectorPro::PlayToggleAnim);
    toggle->OnChangedSilently += Bind(this, &ToggleEffectorPro::SetActiveWithoutNotify);
}

}  // namespace ui
