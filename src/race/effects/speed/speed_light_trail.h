#pragma once

#include <vector>

#include "engine/effects/trail_renderer.h"
#include "engine/render/renderer.h"
#include "engine/scene/component.h"
#include "engine/tasks/routine.h"
#include "race/effects/base_car_effect.h"
#include "race/layer.h"

namespace race {

/// A streak of light that draws back into the car when it is switched off. It starts switched off.
class TrailController : public Component {
public:
    DESCRIBED(TrailController);

    void SetVisual(bool enable);

private:
    void WhenEnabled() override { _trailRenderer->SetEnabled(false); }
    Routine DisableTrail(float duration);

    Weak<TrailRenderer> _trailRenderer;
    float _trailOriginalTime = 0.2f;
    float _disableDuration = 0.5f;
};

/// The streaks and lights of one kind of speed-up. The screen's speed lines follow it.
class SpeedLightTrail : public BaseCarEffect {
public:
    DESCRIBED(SpeedLightTrail);

    void SetVisual(bool enable);
    void SetVisualLight(bool enable);
    void SetVisualTrail(bool enable);

private:
    void WhenEnabled() override { SetVisualLight(false); }

    std::vector<Weak<TrailController>> _trails;
    std::vector<Weak<Renderer>> _lights;
};

}  // namespace race
