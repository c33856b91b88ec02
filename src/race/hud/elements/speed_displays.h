#pragma once

#include "common/variables/float_reference.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "race/layer.h"

namespace race {

/// The player's speed in km/h.
class CarSpeedUI : public Component {
public:
    DESCRIBED(CarSpeedUI);

private:
    void EachFrame() override;

    Weak<Text> speedText;
    VariableReference<float> _param{.ConstantValue = 1};  ///< Scales what is shown.
};

/// A gauge of the player's speed. A boost fills it beyond the car's own top speed.
class SpeedBarUI : public Component {
public:
    DESCRIBED(SpeedBarUI);

private:
    void EachFrame() override;

    Weak<Image> _speedBar;
    float _speedPercentScale = 0.75f;  ///< The share of the dial that the top speed fills.
    float _fillAmountScale = 0.25f;    ///< The share of the image that is the dial.
    float _lerpParam = 5;
};

}  // namespace race
