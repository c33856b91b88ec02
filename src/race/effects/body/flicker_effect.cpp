/*
 * Counts down the seconds that `Play` sets and switches the car's renderers off near the end of
 * each period. Hiding notes what it switched off, so showing again leaves alone the renderers that
 * were off before.
 */
#include "race/effects/body/flicker_effect.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/blackboard/blackboard_keys.h"

namespace race {

DESCRIBE(FlickerEffect, FIELD(_period), FIELD(_hiddenSeconds));

void FlickerEffect::EachFrame() {
    if (_secondsLeft <= 0) return;

    _secondsLeft -= Time::Delta();
    const bool isPaused = Time::Delta() == 0;
    // The remainder falls as time runs down: with 0.2 and 0.06, 0.45 s left gives 0.05 and hides,
    // 0.5 s left gives 0.1 and shows. A paused frame shows the car.
    const bool isHidden = !isPaused && _secondsLeft > 0 && Math::Repeat(_secondsLeft, _period) < _hiddenSeconds;
    isHidden ? Hide() : Show();
}

void FlickerEffect::WhenDisabled() {
    BaseCarEffect::WhenDisabled();
    _secondsLeft = 0;
    Show();
}

void FlickerEffect::Hide() {
    for (const auto& renderer : _controller->Data().GetValue(BlackboardKeys::Renderers)) {
        if (!renderer || !renderer->IsEnabled()) continue;

        renderer->SetEnabled(false);
        _hidden.push_back(renderer);
    }
}

void FlickerEffect::Show() {
    for (const auto& renderer : _hidden) {
        if (renderer) renderer->SetEnabled(true);
    }
    _hidden.clear();
}

}  // namespace race
