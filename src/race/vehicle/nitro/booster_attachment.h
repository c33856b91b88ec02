#pragma once

#include "race/vehicle/attachments/attachment.h"
#include "race/vehicle/nitro/adaptive_speed_up.h"

namespace race {

/// How long and how strong a pad's boost is.
class BoosterConfig : public Component {
public:
    DESCRIBED(BoosterConfig);

    /// Its value is the speed multiplier.
    const FloatModifier& GetBoosterStatModify() const { return _booster; }

    float Duration = 3;

private:
    FloatModifier _booster{"Booster", FloatStatModify::Multiply, 0};
};

/// The boost of a pad. A second one only restarts its time.
class BoosterAttachment : public UniqueAttachment, public IPositiveAttachment {
public:
    DESCRIBED(BoosterAttachment);

    std::string_view Code() const override { return "Booster"; }

private:
    void Combine(Weak<UniqueAttachment> additive) override;
    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override;

    void ShowEffects(bool show);
    void HandleAddAttachment(Weak<Attachment> attachment);

    Weak<BoosterConfig> _config;

    AdaptiveSpeedUp _speedUp{"BoosterAddMaxSpeed"};
    FloatModifier _booster;
    float _timer = 0;
};

}  // namespace race
