#pragma once

#include "race/vehicle/attachments/slow_attachment_extend.h"

namespace race {

/// Takes a share of the car's speed away by capping its acceleration.
class SlowAttachment : public UniqueAttachment {
public:
    DESCRIBED(SlowAttachment);

    std::string_view Code() const override { return SlowAttachmentExtend::SlowCode; }

    float SlowPercent = 0.5f;  ///< The share that the car keeps.
    float Duration = 0.5f;

private:
    void Combine(Weak<UniqueAttachment> additive) override;
    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override;

    FloatModifier _deceleration{"Slow", FloatStatModify::ClampMax, 0, StatModifyLevel::High};
    float _timer = 0;
};

}  // namespace race
