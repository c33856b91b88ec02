#pragma once

#include <vector>

#include "engine/render/renderer.h"
#include "race/layer.h"

namespace race {

class BaseCarController;

/// Fades the car that it lies on or below, or another vehicle with all that is below it, while that would fill the
/// picture between the camera and the player's car.
class ClearView : public Component {
public:
    DESCRIBED(ClearView);

private:
    void WhenEnabled() override;
    void LateInFrame() override;
    void WhenDisabled() override;
    bool IsInTheWay() const;
    void SetOpacity(float opacity);

    float _fadedOpacity = 0.3f;
    float _fadeSeconds = 0.2f;
    float _nearness = 0.76f;  ///< It may be this close to the camera, as a share of the player's car's distance.
    float _halfWidth = 2.6f;  ///< Of the strip of road between the two, in metres.
    float _reach = 0;         ///< How much further than a car it goes to the front and to the back, in metres.

    float _opacity = 1;
    Weak<BaseCarController> _car;  ///< Absent for a vehicle that does not race.
    std::vector<Weak<Renderer>> _renderers;
};

}  // namespace race
