#pragma once

#include "common/loops/discrete_updater.h"
#include "race/layer.h"

namespace race {

/// Bobs its object along its own up axis, and puts it back when switched off.
class BubbleTranslation : public Component, public INode {
public:
    DESCRIBED(BubbleTranslation);

    void Process(float dt) override;

private:
    void WhenEnabled() override { DiscreteUpdater::AddEven(this); }
    void WhenDisabled() override;
    void MoveToOffset(float offset);

    float _frequency = 0.5f;  ///< Its clock runs on every other frame only, so it bobs half this often a second.
    float _amplitude = 0.2f;  ///< From the lowest point to the highest.

    float _previousOffset = 0;
    float _timer = 0;
};

}  // namespace race
