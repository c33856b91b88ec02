#pragma once

#include "engine/gui/text/world_text.h"
#include "race/layer.h"

namespace race {

/// Shows a name on the number plate: by itself, the one on the blackboard of the car's root object.
class CarLicensePlate : public Component {
public:
    DESCRIBED(CarLicensePlate);

    /// In capitals, small enough for the plate. An empty one changes nothing.
    void SetCarNumber(const std::string& number);

private:
    void WhenStarted() override;

    Weak<WorldText> carNumber;
    float _width = 0.38f;  ///< What the text may take, in metres.
};

}  // namespace race
