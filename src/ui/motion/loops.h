#pragma once

#include "engine/animation/tween.h"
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

}  // namespace ui
