#pragma once

#include "engine/gui/controls/input_field.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

class VehicleSteerSupport;

/// A panel for tuning the steering support of the player's car during a race.
class SteerSupportSetting : public Component {
public:
    DESCRIBED(SteerSupportSetting);

    /// Writes back the fields that hold a number.
    void Sync();

private:
    void WhenCreated() override;
    void WhenEnabled() override;

    Weak<InputField> _sampleDistance;
    Weak<InputField> _steerRangeY;
    Weak<InputField> _angelRangeX;
    Weak<InputField> _angelRangeY;
    Weak<VehicleSteerSupport> _script;
};

}  // namespace race
