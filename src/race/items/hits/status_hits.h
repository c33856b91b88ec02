#pragma once

#include "race/items/item_effects.h"
#include "race/items/running_attachment.h"

namespace race {

/// The thunder bolt's silence.
class SilentAttachment : public Running<SkillAttachment>,
                         public IDisableSpeedAttachment,
                         public IInterruptAttachment,
                         public ILockingAttachment {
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
