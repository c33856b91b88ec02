#pragma once

#include "common/variables/variable_object.h"
#include "race/vehicle/attachments/attachment.h"
#include "race/vehicle/nitro/adaptive_speed_up.h"

namespace race {

/// The full burn: lasts until the tank is dry, the car brakes or something disables its speed.
class NitroAttachment : public UniqueAttachment, public IPositiveAttachment, public IFullThrottleAttachment {
public:
    DESCRIBED(NitroAttachment);

    std::string_view Code() const override { return "NitroBuff"; }
    /// Nothing happens when the tank is empty.
    void Attach(Weak<BaseCarController> target) override;

private:
    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override;

    void ScaleStats(BaseCarMachine& machine);
    void StartPlayerBurn();
    void ShowEffects(bool show);
    void HandleAddAttachment(Weak<Attachment> attachment);

    Weak<FloatVariable> nitroDistance;  ///< Adds up how far the player has driven on nitro.

    AdaptiveSpeedUp _speedUp{"Nitro"};
    // For a car without presets. The accessories' bonus is taken out before the scaling and put back after it.
    FloatModifier _maxSpeedMinus{"NitroBackToBase", FloatStatModify::Add, 0};
    FloatModifier _maxSpeedScaler{"Nitro", FloatStatModify::Multiply, 0};
    FloatModifier _maxSpeedAddition{"Nitro", FloatStatModify::Add, 0};
    FloatModifier _maxAccelScaler{"Nitro", FloatStatModify::Multiply, 0};
    bool _interrupted = false;
    float _distanceStartUseNitro = 0;
};

/// A burn of a fixed amount. A full burn that starts meanwhile takes its effects over.
class QuickNitroAttachment : public Attachment, public IPositiveAttachment {
public:
    DESCRIBED(QuickNitroAttachment);

private:
    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override;

    void HandleAddAttachment(Weak<Attachment> attachment);

    Weak<FloatVariable> _totalAmountConsumed;
    Weak<FloatVariable> nitroDistance;

    FloatModifier _maxSpeedScaler{"Quick Nitro", FloatStatModify::Multiply, 0};
    FloatModifier _maxAccelScaler{"Quick Nitro", FloatStatModify::Multiply, 0};
    Weak<NitroAttachment> _fullNitroAttachment;
    float _duration = 0.5f;
    float _timer = 0;
    float _distanceStartUseNitro = 0;
};

}  // namespace race
