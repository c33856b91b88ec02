#pragma once

#include "engine/animation/tween.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "race/layer.h"

namespace race {

/// Locks the button of its object for a moment after each tap.
class CooldownButton : public Component {
public:
    DESCRIBED(CooldownButton);

    void StartCooldown();

private:
    void WhenEnabled() override { _button->OnClick += Bind(this, &CooldownButton::StartCooldown); }
    void WhenDisabled() override { _button->OnClick -= Bind(this, &CooldownButton::StartCooldown); }
    void ShowShareLeft(float share);

    Weak<Button> _button;
    Weak<Image> _cooldownImage;  ///< Optional.
    float _cooldownDuration = 0.5f;
};

/// An image that empties over a given time, and then hides.
class CoolDownVisualController : public Component {
public:
    DESCRIBED(CoolDownVisualController);

    void RunCoolDownVisual(float time);

private:
    void SetRunning(bool isRunning);

    Weak<Image> coolDownImage;
    Tween _emptying;
};

}  // namespace race
