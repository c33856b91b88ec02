#pragma once

#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "race/layer.h"

namespace race {

class BaseCarController;

/// Fires nitro. It fills with the tank from grey to its colour, and lights up while that is full. Switched off, it
/// ignores taps.
class NitroButton : public Component {
public:
    DESCRIBED(NitroButton);

    /// Binds it to the player's car. It switches itself off if that cannot use nitro.
    void Init();
    void OnClickHandle();

private:
    void WhenStarted() override { Init(); }
    void WhenEnabled() override { _button->OnClick += Bind(this, &NitroButton::OnClickHandle); }
    void WhenDisabled() override { _button->OnClick -= Bind(this, &NitroButton::OnClickHandle); }
    void EachFrame() override;

    Weak<Button> _button;
    Weak<SceneObject> _fullNitroBG;
    Weak<Image> _filling;
    Weak<Image> _icon;

    Weak<BaseCarController> _car;
};

/// The nitro gauge. It eases towards the tank's level on real time.
class NitroUI : public GuiComponent {
public:
    DESCRIBED(NitroUI);

    /// Dims the gauge for an empty tank.
    void SetCanvasNitro(float nitrovalue);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override;

    Weak<Image> _nitroFiller;
    float _lerpParam = 5;
    float _maxFillAmount = 1;            ///< The fill of a full tank.
    Weak<RectTransform> _tutorialFocus;  ///< What the tutorial points at, in place of the gauge.
    Weak<CanvasGroup> nitroCanvas;
    float nitroCanvasValue = 0.5f;
};

}  // namespace race
