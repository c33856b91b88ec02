#pragma once

#include "race/items/item_effects.h"
#include "race/items/running_attachment.h"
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

/// The thunder bolt's silence: locks the player's button for a while.
class SilentAttachment : public Running<SkillAttachment>, public IDisableSpeedAttachment, public IInterruptAttachment {
public:
    DESCRIBED(SilentAttachment);

private:
    void Begin() override;
    void Tick(float dt) override;
    void End() override;
    void HandleAddAttachment(Weak<Attachment> attachment) override;

    Weak<SceneObject> _silentEffect;
    HeldEffect _silentEffectObj;
    float _currentTimeSilent = 0;
};

/// Makes the car blink, and pass through other cars and blasts meanwhile.
class FlickAttachment : public Running<Attachment> {
public:
    DESCRIBED(FlickAttachment);

    /// Called on the template, which keeps its own duration.
    void AttachFor(Weak<BaseCarController> target, float seconds);

    float Duration = 1;

private:
    void Begin() override;
    void Tick(float dt) override;
    void End() override;
    void HandleAddAttachment(Weak<Attachment> attachment) override;

    std::optional<float> _requestedDuration;
    float _timer = 0;
};

}  // namespace race
