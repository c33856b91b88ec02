#pragma once

#include "common/components/singleton.h"
#include "engine/core/event.h"
#include "race/layer.h"

namespace race {

/// Carries the steering sensitivity and the swipes between the settings and the touch controls.
class ControlManager : public MonoSingleton<ControlManager> {
public:
    DESCRIBED(ControlManager);

    static float Sensitivity();
    void ChangeSensitivity(float sensitivity) { OnChangeSensitivity.Raise(sensitivity); }

    Event<float> OnChangeSensitivity;
    Event<float> OnHorizontalSwipeThresholdReached;
    Event<> ResetCheckSwipeThreshol;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
};

}  // namespace race
