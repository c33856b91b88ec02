#pragma once

#include "race/items/hits/braking_hit.h"

namespace engine {
class ImpulseSource;
}  // namespace engine

namespace race {

/// A rocket's hit. It also ends the meteor skill.
class FlipRocketAttachment : public BrakingHit {
public:
    DESCRIBED(FlipRocketAttachment);

    FlipRocketAttachment() : BrakingHit({Ability::Identity::Rocket, "Rocket flip", "Rocket flip", 0.5f, 1.5f}) {}

    /// Before it is attached. `isRight` says that the car lay to the rocket's right.
    void Init(Weak<BaseCarController> master, bool isRight);

private:
    std::optional<HitAttributes> TuningOf(const Blackboard& attacker) const override;
    void Begin() override;

    Weak<engine::ImpulseSource> _source;
    bool _isRight = false;
};

class BazookaFlipAttachment : public BrakingHit {
public:
    DESCRIBED(BazookaFlipAttachment);

    BazookaFlipAttachment() : BrakingHit({Ability::Identity::Bazooka, "Bazooka flip", "Bazooka slip", 0.5f, 2}) {}

private:
    std::optional<HitAttributes> TuningOf(const Blackboard& attacker) const override;
    void Begin() override;
    void Tick(float dt) override;
};

class ShockWaveConfig : public Component {
public:
    DESCRIBED(ShockWaveConfig);

    float TimePushActive = 2;
    float MinPushAngle = 23;
};

/// A shockwave's hit, which also shoves the car away from the attacker's line.
class ShockWaveAttachment : public BrakingHit {
public:
    DESCRIBED(ShockWaveAttachment);

    ShockWaveAttachment() : BrakingHit({Ability::Identity::Shockwave, "Shockwave", "shock", 0.25f, 0.2f}) {}

    /// The target's bearing from the attacker, but at least `MinPushAngle` off the attacker's line.
    Vector3 CalculatePushDirection(const BaseCarController& master, const BaseCarController& target) const;
    /// The same for whatever stands on level ground.
    Vector3 GetPushDirection(const Transform& origin, const Transform& targetTrans) const;

private:
    std::optional<HitAttributes> TuningOf(const Blackboard& attacker) const override;
    void Begin() override;
    Vector3 PushDirection(Vector3 forward, Vector3 offset, Vector3 normal) const;

    Weak<ShockWaveConfig> _config;
    float _forwardForce = 5;  ///< In m/s, as is the next.
    float _sidewaysForce = 50;
};

/// Knocks the camera when the player's car suddenly loses speed.
class SpeedLossImpulse : public Running<Attachment> {
public:
    DESCRIBED(SpeedLossImpulse);

private:
    void Begin() override;
    void Tick(float dt) override;
    void End() override {}

    Weak<engine::ImpulseSource> _source;
    float _velocityChangeThreshold = 1;
    Vector3 _weights{1, 1, 1};  ///< Of the car's sideways, upward and forward loss.
    std::optional<Vector3> _previousVelocity;
};

}  // namespace race
