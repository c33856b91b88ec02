#pragma once

#include "menu/layer.h"

namespace menu {

/// On an image of the stand: how much its camera shows to the sides, however narrow the screen is. What lies beside the
/// car there needs room.
class StandViewLens : public Component {
public:
    DESCRIBED(StandViewLens);

private:
    void LateInFrame() override;

    float leastAspect = 0.64f;
};

}  // namespace menu
