#pragma once

#include "common/loops/game_loop.h"
#include "common/stats/stat_fields.h"
#include "race/vehicle/attachments/attachment.h"

namespace race {

/// Takes a share of the car's speed away, evenly over a short time, by overriding its acceleration.
class SlowAttachmentExtend : public UniqueAttachment, public INode {
public:
    DESCRIBED(SlowAttachmentExtend);

    /// Shared with the plain slow-down, so that a car carries only one of either.
    static constexpr std::string_view SlowCode = "Override Accel";

    /// Called on the template. `slowPercent` is the share of its speed that the car keeps.
    void AttachInstance(Weak<BaseCarController> target, float slowPercent, float duration);

    std::string_view Code() const override { return SlowCode; }
    void Process(float dt) override;

private:
    void Combine(Weak<UniqueAttachment> additive) override;
    void WhenEnabled() override;
    void WhenDisabled() override;

    FloatModifier _override{"Slow", FloatStatModify::Override, 0, StatModifyLevel::High};
    float _slowPercent = 1;
    float _duration = 0.25f;
    float _timer = 0;
};

}  // namespace race
