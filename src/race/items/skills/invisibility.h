#pragma once

#include "race/items/item_effects.h"
#include "race/items/running_attachment.h"
#include "race/vehicle/nitro/adaptive_speed_up.h"

namespace race {

/// Makes the car a ghost for a while. A second one adds its time.
class InvisibleAttachment : public Running<UniqueAttachment>, public IInvisibleAttachment {
public:
    DESCRIBED(InvisibleAttachment);

    /// Shared with the skill, so that a car never has both.
    static constexpr std::string_view InvisibleCode = "InvisibleAttachment";

    std::string_view Code() const override { return InvisibleCode; }

private:
    void Combine(Weak<UniqueAttachment> additive) override;
    void Begin() override;
    void Tick(float dt) override;
    void End() override;

    float duration = 2;
    float _timer = 0;
};

/// The hypercar's skill: faster, out of the reach of rockets, and immune to whatever slows.
class InvisiableSkill : public Running<UniqueAttachment>, public IInvisibleAttachment, public IFullThrottleAttachment {
public:
    DESCRIBED(InvisiableSkill);

    std::string_view Code() const override { return InvisibleAttachment::InvisibleCode; }

private:
    void Combine(Weak<UniqueAttachment> additive) override;
    void Begin() override;
    void Tick(float dt) override;
    void End() override;
    void HandleAddAttachment(Weak<Attachment> attachment) override;
    void SetInvisible(bool invisible);

    float _duration = 2;  ///< Of a car without tuning. A second use adds as much.
    Weak<SceneObject> _effect;

    HeldEffect _effectObj;
    AdaptiveSpeedUp _speedUp{"InvisiableAddMaxSpeed", {.Stacks = false}};
    float _timer = 0;
};

}  // namespace race
