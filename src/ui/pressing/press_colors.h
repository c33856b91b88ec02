#pragma once

#include <vector>

#include "engine/gui/controls/toggle.h"
#include "engine/gui/graphics/graphic.h"
#include "ui/layer.h"

namespace ui {

struct ColorEffectBlock {
    DESCRIBED(ColorEffectBlock);

    Color NormalColor = Colors::White;
    Color PressColor = Colors::White;
};

struct ClickEffectImage : ColorEffectBlock {
    DESCRIBED(ClickEffectImage);

    Weak<Graphic> Image;
};

/// Recolours graphics while an interactable control is held.
class ClickableEffect : public Component, public IPressHandler {
public:
    DESCRIBED(ClickableEffect);

    void OnPointerDown(const PointerEvent&) override { Paint(&ColorEffectBlock::PressColor); }
    void OnPointerUp(const PointerEvent&) override { Paint(&ColorEffectBlock::NormalColor); }

private:
    void Paint(Color ColorEffectBlock::* color) const;

    Weak<Control> _selectable;
    std::vector<ClickEffectImage> _effectImages;
};

struct EffectButtonData {
    DESCRIBED(EffectButtonData);

    Weak<Graphic> TargetGraphics;
    Color NormalColor = Colors::White;  ///< Of a button, and of a toggle that is on.
    Color PressedColor = Colors::White;
    Color NormalColorsToggle = Colors::White;  ///< Of a toggle that is off.
};

/// Recolours graphics and shows objects while a button or a toggle is held.
class ButtonToggleEffect : public Component, public IPressHandler {
public:
    DESCRIBED(ButtonToggleEffect);

    void SetPressedColor() { Paint(&EffectButtonData::PressedColor); }
    void SetNormalColor() { Paint(&EffectButtonData::NormalColor); }
    void SetNormalColorsToggle() { Paint(&EffectButtonData::NormalColorsToggle); }
    void SetActiveGO(bool active);

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;

private:
    void WhenStarted() override;

    bool Responds() const { return !_isToggle || (_toggle && _toggle->IsInteractable()); }
    void ToggleValueChanged(bool isOn);
    void Paint(Color EffectButtonData::* color) const;

    std::vector<EffectButtonData> _datas;
    std::vector<Weak<SceneObject>> _goActive;
    bool _isToggle = false;

    Weak<Toggle> _toggle;
};

}  // namespace ui
