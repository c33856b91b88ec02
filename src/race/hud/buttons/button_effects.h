#pragma once

#include <vector>

#include "engine/animation/tween.h"
#include "engine/core/asset.h"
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

/// Slides an icon in from the side, fading it in on the way, each time it is enabled.
class SkillIconNotiMove : public GuiComponent {
public:
    DESCRIBED(SkillIconNotiMove);

private:
    void WhenEnabled() override;
    void MoveTo(float x);

    Weak<Image> _image;
    float startX = 0;
    float targetX = 140;
    float baseTime = 0.5f;
    float timeModifier = 0.2f;
};

struct EffectItemSprite {
    DESCRIBED(EffectItemSprite);

    Weak<engine::Sprite> Sprite;
};

/// Pictures of effects, kept for designers.
class EffectItemSpriteList : public Asset {
public:
    DESCRIBED(EffectItemSpriteList);

    std::vector<EffectItemSprite> sprites;
};

}  // namespace race
