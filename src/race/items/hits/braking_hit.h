#pragma once

#include <optional>

#include "common/stats/stat_fields.h"
#include "race/items/item_tuning.h"
#include "race/items/running_attachment.h"

namespace race {

class FlickAttachment;

/// What a rocket, a shell, a shockwave, oil, a mine and a storm all do to the car that they hit: brake it hard for a
/// moment, hold its acceleration low for the rest of the time, and lock its buttons. Most also lock its steering.
///
/// Strength and length come from the attacker's tuning, scaled by the car's resistance, its special stat for the item
/// and its damage scale. A car above its base speed loses all of the surplus too.
class BrakingHit : public Running<SkillAttachment>,
                   public IDisableSpeedAttachment,
                   public IInterruptAttachment,
                   public ILockingAttachment {
public:
    DESCRIBED(BrakingHit);

protected:
    struct Rules {
        Ability::Identity Item;
        const char* BrakeName;
        const char* SteeringLockName;  ///< Null leaves the steering alone.
        float SlowPercent;             ///< This and the next hold when the attacker has no tuning.
        float Duration;
    };

    explicit BrakingHit(const Rules& rules);

    virtual std::optional<HitAttributes> TuningOf(const Blackboard& attacker) const = 0;
    /// The speed from which the share is taken.
    virtual float SpeedAtHit() const { return Length(_target->Rb()->Velocity()); }

    void Begin() override;
    void Tick(float dt) override;
    void End() override;

    void EndBraking() { _slow->Value = 1; }
    /// Whether the track runs off to the car's right.
    bool TrackTurnsRight() const;
    void PlayAnimation(bool toRight) const { _target->OnPlayAbilityAnim.Raise(SkillType, _seconds, toRight); }
    /// Call it every frame: the tyres smoke until shortly before the end.
    void ShowSkid();

    // What this hit does to this car: the share of speed that it takes, for how long, and the seconds that are left.
    float _share = 0;
    float _seconds = 0;
    float _timer = 0;

private:
    void SetupData();
    void SetSkidding(bool skidding);

    Ability::Identity _item;
    float _slowPercent;
    float _duration;
    Weak<FlickAttachment> _flickAttachment;
    FloatModifier _slow;
    Shared<BooleanStatModify> _steeringLock;
    float _brakingLeft = 0;
    bool _isSkidding = false;
};

}  // namespace race
