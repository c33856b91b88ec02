#pragma once

#include <vector>

#include "engine/animation/tween.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "ui/layer.h"

namespace ui {

/// One thing that changes with a toggle.
class BaseToggleEffect : public Component {
public:
    DESCRIBED(BaseToggleEffect);

    virtual void PlayAnim(bool isOn) = 0;
    /// At once.
    virtual void SetActiveWithoutNotify(bool isOn) = 0;
};

/// Gives a graphic one of two colours.
class ToggleColorEffect : public BaseToggleEffect {
public:
    DESCRIBED(ToggleColorEffect);

    void PlayAnim(bool isOn) override;
    void SetActiveWithoutNotify(bool isOn) override;

private:
    virtual Weak<Graphic> Target() const = 0;

    Color colorOn = Colors::White;
    Color colorOff = Colors::White;
    bool isSmooth = false;
    float smoothTime = 0.3f;

    Tween _fade;
};

class TE_ImageEffect : public ToggleColorEffect {
public:
    DESCRIBED(TE_ImageEffect);

private:
    Weak<Graphic> Target() const override { return image; }

    Weak<Image> image;
};

class TE_TMPEffect : public ToggleColorEffect {
public:
    DESCRIBED(TE_TMPEffect);

private:
    Weak<Graphic> Target() const override { return textUI; }

    Weak<Text> textUI;
};

/// Drives effects from a toggle: those that content lists, or else all that are on and below its object.
class ToggleEffectorPro : public Component {
public:
    DESCRIBED(ToggleEffectorPro);

    void SetActiveWithoutNotify(bool isOn);
    void PlayToggleAnim(bool isOn);

    Event<bool> OnValueChange;

private:
    void WhenCreated() override;

    Weak<Toggle> toggle;
    std::vector<Weak<BaseToggleEffect>> effectors;
};

}  // namespace ui
