#pragma once

#include <utility>
#include <vector>

#include "engine/effects/trail_renderer.h"
#include "engine/render/renderer.h"
#include "engine/scene/component.h"
#include "engine/tasks/routine.h"
#include "race/effects/base_car_effect.h"
#include "race/layer.h"

namespace race {

class JetEngineEffect;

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
    /// Only for jets of its own. Those that a race's effects count are `JetFrameEffect`'s.
    void SetVisualJetFlame(bool enable);
    /// Replaces those that it had.
    void AddJetEngine(std::vector<Weak<JetEngineEffect>> jetEngine) { _jetEngines = std::move(jetEngine); }

private:
    void WhenEnabled() override { SetVisualLight(false); }

    std::vector<Weak<TrailController>> _trails;
    std::vector<Weak<Renderer>> _lights;
    std::vector<Weak<JetEngineEffect>> _jetEngines;
};

}  // namespace race
