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

    Weak<Control> selectable;
    std::vector<ClickEffectImage> effectImages;
};

struct EffectButtonData {
    DESCRIBED(EffectButtonData);

    Weak<Graphic> targetGraphics;
    Color normalColor = Colors::White;  ///< Of a button, and of a toggle that is on.
    Color pressedColor = Colors::White;
    Color normalColorsToggle = Colors::White;  ///< Of a toggle that is off.
};

/// Recolours graphics and shows objects while a button or a toggle is held.
class ButtonToggleEffect : public Component, public IPressHandler {
public:
    DESCRIBED(ButtonToggleEffect);

    void SetPressedColor() { Paint(&EffectButtonData::pressedColor); }
    void SetNormalColor() { Paint(&EffectButtonData::normalColor); }
    void SetNormalColorsToggle() { Paint(&EffectButtonData::normalColorsToggle); }
    void SetActiveGO(bool active);

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;

private:
    void WhenStarted() override;

    bool Responds() const { return !isToggle || (toggle && toggle->IsInteractable()); }
    void ToggleValueChanged(bool isOn);
    void Paint(Color EffectButtonData::* color) const;

    std::vector<EffectButtonData> _datas;
    std::vector<Weak<SceneObject>> GOActive;
    bool isToggle = false;

    Weak<Toggle> toggle;
};

}  // namespace ui
