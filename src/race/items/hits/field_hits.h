#pragma once

#include "race/items/hits/braking_hit.h"

namespace race {

/// What both skids on oil share.
class OilSkid : public BrakingHit {
public:
    DESCRIBED(OilSkid);

protected:
    explicit OilSkid(const char* brakeName) : BrakingHit({Ability::Identity::Oil, brakeName, "Oil slip", 0.5f, 2}) {}

    void Begin() override;
    void Tick(float dt) override;

private:
    std::optional<HitAttributes> TuningOf(const Blackboard& attacker) const override;
};

/// Stops braking as soon as the car has lost its share.
class OilMoveLowSpeed : public OilSkid {
public:
    DESCRIBED(OilMoveLowSpeed);

    OilMoveLowSpeed() : OilSkid("OilMoveLow") {}

private:
    float SpeedAtHit() const override { return _target->ForwardSpeed(); }
    void Begin() override;
    void Tick(float dt) override;

    float _finalSpeed = 0;
};

/// A slick's hit, which hands over to the skid at once.
class OilAttachment : public SkillAttachment, public IDisableSpeedAttachment, public IExtendedBySpeedAttachment {
public:
    DESCRIBED(OilAttachment);

private:
    void WhenEnabled() override;

    Weak<OilMoveLowSpeed> lowSpeedAttachment;
};

/// A mine's hit. A second one is thrown off while it lasts.
class SpikeAttachment : public BrakingHit {
public:
    DESCRIBED(SpikeAttachment);

    SpikeAttachment() : BrakingHit({Ability::Identity::Spike, "Spike Slow", "Spike flip", 0.3f, 2}) {}

private:
    std::optional<HitAttributes> TuningOf(const Blackboard& attacker) const override;
    void Begin() override;
    void HandleAddAttachment(Weak<Attachment> attachment) override;
};

/// A storm's hit. The car can steer, but loses whatever good comes to it meanwhile.
class ElectricStormAttachment : public BrakingHit {
public:
    DESCRIBED(ElectricStormAttachment);

    ElectricStormAttachment() : BrakingHit({Ability::Identity::Storm, "ElectricStorm", nullptr, 0.5f, 0.75f}) {}

private:
    std::optional<HitAttributes> TuningOf(const Blackboard& attacker) const override;
    void Begin() override;
    void End() override;
    void HandleAddAttachment(Weak<Attachment> attachment) override;

    int _level = 0;
};

}  // namespace race
