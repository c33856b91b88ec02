#pragma once

#include "race/effects/base_car_effect.h"

namespace race {

/// Fades the car while it would fill the picture between the camera and the player's car.
class ClearView : public BaseCarEffect {
public:
    DESCRIBED(ClearView);

private:
    void LateInFrame() override;
    void WhenDisabled() override;
    bool IsInTheWay() const;
    void SetOpacity(float opacity);

    float _fadedOpacity = 0.3f;
    float _fadeSeconds = 0.2f;
    float _nearness = 0.76f;  ///< It may be this close to the camera, as a share of the player's car's distance.
    float _halfWidth = 2.6f;  ///< Of the strip of road between the two, in metres.

    float _opacity = 1;
};

}  // namespace race
