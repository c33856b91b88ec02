#pragma once

#include "race/items/running_attachment.h"
#include "race/vehicle/nitro/adaptive_speed_up.h"

namespace race {

/// The special car's skill: lifts it off the road by lengthening its wheels' rays, and lands it again.
class FictionSkillAttachment : public Running<Attachment> {
public:
    DESCRIBED(FictionSkillAttachment);

    bool EatRocket = false;  ///< Whether rockets can still find it in the air.

private:
    void Begin() override;
    void Tick(float dt) override;
    void End() override;
    void HandleAddAttachment(Weak<Attachment> attachment) override;
    void Climb();
    void Descend();
    void BeginLanding();
    void SetRayLength(float length);
    float LandingTime() const { return _duration - _flyEndDuration; }

    float _height = 3.5f;  ///< The rays' full length.
    float _flyStartDuration = 2;
    float _flyEndDuration = 2;
    float _duration = 3;  ///< Includes the landing. The car's tuning replaces it.

    AdaptiveSpeedUp _speedUp{"Fiction", {.Recovers = false}};
    float _defaultDistance = 0;
    float _rayLength = 0;
    float _timer = 0;
    bool _isDisabled = false;  ///< The landing has begun.
};

/// On the model of a car that never skids on oil.
class FictionAbility : public Component {
public:
    DESCRIBED(FictionAbility);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void RefuseOil(Weak<Attachment> attachment);

    Weak<BaseCarController> _controller;
};

}  // namespace race
