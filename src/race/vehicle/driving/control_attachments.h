#pragma once

#include "common/stats/stat_fields.h"
#include "common/variables/variable_object.h"
#include "engine/math/curve.h"
#include "race/loop/game_core.h"
#include "race/vehicle/attachments/attachment.h"

namespace race {

class VirtualAutoDrive;

/// Turns the player's input into the machine's commands. While manual control is off or locked, the auto-drive steers.
class BaseControlAttachment : public UniqueAttachment {
public:
    DESCRIBED(BaseControlAttachment);

    std::string_view Code() const override { return _code; }
    float FinalSteer() const { return _steer; }

    /// From -1, full left, to 1.
    virtual void ReceiveInput(float input) { RawInput = input; }
    void UseNitro();
    // The player touches the driving control, or lets go.
    void Active();
    void Inactive();
    void LockControl(bool value);
    /// Swerves for a quarter of a second or more with the controls locked, and leaves the car in auto-drive.
    void AutoSteer(float dir, float time);

    bool Lock = false;
    float RawInput = 0;
    std::string CurrentnitroItemID;
    Event<> OnUseNitro;
    Event<bool> OnDrivingControlChanged;

protected:
    void WhenEnabled() override;
    void WhenDisabled() override;

    /// Sets the input so that the car goes on as it is going.
    virtual void TakeOver(bool afterLock) = 0;
    virtual void HandOver() {}
    /// One frame of `AutoSteer`.
    virtual void Swerve(float startSteer, float dir, float elapsed) = 0;

    bool IsSteering() const;
    /// At full throttle.
    void SendSteer(float steer);

private:
    void SetManual(bool isManual, bool afterLock);
    Routine RunAutoSteer(float dir, float time);

    std::string _code = "Control";
    Weak<Attachment> _nitroAttachmentTemplate;
    Weak<FloatVariable> _nitroPrecondition;  ///< The tank must hold more than this.
    bool _isUse = false;
    float _steer = 0;
};

/// The control of the race: the input chooses an offset from the centre line, and this steers towards it.
class LaneControlAttachment : public BaseControlAttachment, public ICore {
public:
    DESCRIBED(LaneControlAttachment);

    float TargetOffset() const { return _targetOffset; }
    void TickUpdate(float dt) override;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void TakeOver(bool afterLock) override;
    void Swerve(float startSteer, float dir, float elapsed) override;
    void Refresh() { _targetOffset = 0; }
    float LaneSteer() const;

    float _targetOffsetRange = 6.5f;  ///< How many metres off the centre line full input leads.
    Curve _steerCurve;                ///< Gain by forward speed.
    float _targetOffset = 0;
    Weak<VirtualAutoDrive> _autoDrive;
};

/// Direct steering, with a brake. It will not steer further off the road, or further round than 60 degrees.
class ControlAttachment : public BaseControlAttachment {
public:
    DESCRIBED(ControlAttachment);

    void ReceiveInput(float input) override;
    void Brake(float brake);

private:
    void EachFrame() override;
    void WhenDisabled() override;
    void TakeOver(bool afterLock) override;
    void HandOver() override;
    void Swerve(float startSteer, float dir, float elapsed) override;
    void SteerWithGuards(float steer);

    float _sensitive = 0.4f;     ///< From 0 to 1: the steering that full input gives.
    float _boundaryOffset = 12;  ///< Metres off the centre line.
    Curve _curve;                ///< Gain by forward speed.
    FloatModifier _brake{"control-brake", FloatStatModify::ClampMin, 0};
};

}  // namespace race
