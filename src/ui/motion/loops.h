#pragma once

#include <vector>

#include "engine/animation/tween.h"
#include "engine/gui/graphics/image.h"
#include "ui/layer.h"

namespace ui {

/// Spins its object while it is enabled.
class LoadingIconAnimation : public Component {
public:
    DESCRIBED(LoadingIconAnimation);

    /// Empty when the speed is 0.
    Tween RotateTween();

    float TargetAngle = 180;  ///< After this it starts again.
    float RotateSpeed = 90;   ///< Degrees a second.

private:
    void WhenEnabled() override { _tween = RotateTween(); }
    void WhenDisabled() override { _tween.Kill(); }

    Tween _tween;
};

/// Lets a light run along a row of images, again and again.
class ArrowEffectSequence : public Component {
public:
    DESCRIBED(ArrowEffectSequence);

private:
    void WhenCreated() override;

    std::vector<Weak<Image>> images;
    float timeSequence = 1;
    float timeDelay = 0;  ///< The rest after each pass.
};

}  // namespace ui
