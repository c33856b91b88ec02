#pragma once

#include "common/stats/stat_fields.h"
#include "common/variables/float_reference.h"
#include "race/vehicle/attachments/attachment.h"

namespace race {

/// Detaches itself once `_timer`, which the deriving class sets when it is switched on, has run out.
class TimedAttachment : public Attachment {
public:
    DESCRIBED(TimedAttachment);

protected:
    float _timer = 0;  ///< Scaled seconds.

private:
    void EachFrame() override;
};

/// Takes the steering away.
class StunAttachment : public TimedAttachment {
public:
    DESCRIBED(StunAttachment);

    float Duration = 0;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    FloatModifier _reduceSteer{"stun", FloatStatModify::Multiply, 0};
};

/// Changes the car's sideways grip.
class SlipAttachment : public TimedAttachment {
public:
    DESCRIBED(SlipAttachment);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    VariableReference<float> _duration;
    FloatModifier _sidewaysDragModify{"Slip", FloatStatModify::Multiply, 1};
};

/// Scales the top speed and the acceleration for a while, and the present speed once.
class SpeedModifyAttachment : public TimedAttachment {
public:
    DESCRIBED(SpeedModifyAttachment);

    SpeedModifyAttachment& ChangeSpeedScaler(float scale);
    SpeedModifyAttachment& ChangeAccelerationScaler(float scale);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    float _duration = 1;
    float _speedScaler = 1;
    FloatModifier _maxSpeedScaler{"Speed Modify", FloatStatModify::Multiply, 0};
    FloatModifier _maxAccelScaler{"Speed Modify", FloatStatModify::Multiply, 0};
};

/// Moves the car to the ghosts' layer, and makes it count as invisible.
class GhostPhysicAttachment : public TimedAttachment {
public:
    DESCRIBED(GhostPhysicAttachment);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    VariableReference<float> _duration;
};

/// Whether the car stays invisible when this one of its attachments has ended.
bool IsHiddenByAnother(const Attachment& ending);

/// Slows the car while it races beside the road.
class PavementFrictionAttachment : public Attachment {
public:
    DESCRIBED(PavementFrictionAttachment);

    bool OnSideWalkPrevious() const { return _onSideWalkPrevious; }

private:
    void EachFrame() override;
    void WhenDisabled() override;
    void SetOnPavement(bool isOnPavement);

    float _limit = 11;  ///< From the centre line.
    FloatModifier _scaler{"Pavement Friction", FloatStatModify::Multiply, 0};
    bool _onSideWalkPrevious = false;
};

/// Stops the car for good, and throws off every attachment that comes after it.
class BrokenAttachment : public Attachment {
public:
    DESCRIBED(BrokenAttachment);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void Refuse(Weak<Attachment> attachment) { attachment->Detach(); }

    FloatModifier _brake{"Broken", FloatStatModify::ClampMin, -10, StatModifyLevel::High};
};

}  // namespace race
