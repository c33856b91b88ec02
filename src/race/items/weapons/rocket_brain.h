#pragma once

#include <optional>

#include "race/items/item_effects.h"
#include "race/items/running_attachment.h"
#include "race/items/weapons/projectile.h"
#include "race/items/weapons/rocket_target.h"

namespace race {

class BoosterConfig;
class FlipRocketAttachment;
class RocketAlertAttachment;

enum class RocketMoveType { Random, Normal, Snake };
DESCRIBED_ENUM(RocketMoveType);

/// A rocket. This plain one flies straight along the track until it touches something; `RocketBrainExtend` steers.
class RocketBrain : public Projectile {
public:
    DESCRIBED(RocketBrain);

    RocketBrain() : Projectile(MultiplayerInteractType::Rocket, Ability::Identity::Rocket) {}

    virtual void SetTarget(const RocketTarget& newTarget) { Target = newTarget; }
    void MultiplayerInteract(Weak<BaseCarController> vehicle) override { HitRocket(vehicle); }
    void HitRocket(Weak<BaseCarController> target);
    void WhenTriggerEntered(Weak<Collider> other) override;

    RocketTarget Target;
    // What its movement goes by.
    Vector3 FinalDirection;
    float FinalRotationSpeed = 0;
    float FinalSpeed = 0;
    bool HasPasStartTime = false;  ///< It has left the car.
    bool IsMoving() const { return HasPasStartTime && !_isHeld && !_hasExploded; }
    /// Holds it where it is, or lets it go on. Each launch lets it go.
    void SetMoving(bool isMoving) { _isHeld = !isMoving; }
    /// Holds it, and puts it away.
    void DefaultSetup();

protected:
    void WhenEnabled() override;
    void WhenDisabled() override;
    virtual void Launch();
    /// What the item's level makes of the speed.
    float SpeedFactor() const;
    /// Whom the blast reaches.
    virtual void Blast(Vector3 position) { ExplodeToCar(position); }

private:
    void LeaveCrater(Vector3 position) const;

    Weak<FlipRocketAttachment> flipRocketRocket;
    bool _isHeld = false;
};

/// The item's rocket. It follows a guide point that runs ahead of it over the road, and leaves that for its target once
/// it is near. It looks for a target while it has none, and the player can dodge it.
class RocketBrainExtend : public PooledNode<RocketBrain> {
public:
    DESCRIBED(RocketBrainExtend);

    void SetTarget(const RocketTarget& newTarget) override;
    /// Catches up a rocket that a remote car has fired. `ping` is the round trip in seconds.
    void ScaleRemoteRocketBrainSpeed(float ping);
    void SetOverComeConfig() { OverComeConfig = true; }

    /// `Normal` or `Snake`, as chance has it.
    void RandomMoveType();
    /// From now on its way along the road winds, unless its type is `Normal`. Each launch begins straight.
    void VirtualDeviation();
    float GetTimePlayFireAnim() const { return _config->TimeDelayToMoveAfterClick; }
    /// In how many seconds it will be at its target, for what has to happen by then.
    float GetPassTime() const;
    /// Keeps it on the car for so many seconds.
    Routine RePosWhenWaiting(float total);

    RocketMoveType moveType{};
    bool OverComeConfig = false;              ///< It chases its target at any distance.
    bool EnalbePlayerCanDodgeRocket = false;  ///< The player always dodges it.
    Event<Weak<Transform>> OnExplosion;       ///< Only when it has reached its target.
    Event<Weak<Transform>> OnChangeSecondTarget;

private:
    void Launch() override;
    void Tick(float dt) override;
    void WhenDisabled() override;
    void Blast(Vector3 position) override;

    float GetSpeed() const;
    Vector3 AimPoint() const;
    /// Where the rocket heads for, in the guide's own space.
    Vector3 GuideOffset() const;
    void StayOnCar();
    void UpdateMovementData(float dt);
    void ReachTarget();
    void CheckEnablePlayerAlertUI();
    void CheckTargetChangeStatus();
    void FindTarget();
    void CheckMissingTarget();
    void Dodge(Weak<BaseCarController> car);
    Routine ForgetAfterDelay(Weak<BaseCarController> car);

    Weak<RocketAlertAttachment> _alert;
    Weak<BoosterConfig> boosterConfig;
    float YoffsetModifier = 4;  ///< The least height of the guide point above the road.
    float virtualManagerSpeedComparedToRocket = 2;
    float findTargetInterval = 0.2f;

    Shared<RacePath> _road;
    float _distanceVariable = 0;  ///< The guide's, along the road.
    Vector3 _guideOffset;
    Weak<Transform> _fakeTarget;  ///< What a dodge has put beside the car.
    float _timer = 0;
    float _nextSearchTime = 0;
    std::optional<float> _windingSince;  ///< The value that `_timer` had when its way began to wind.
    bool hasSetMissingConcluded = false;
};

/// Turns and moves a rocket as its brain says.
class RocketChaserMovement : public Component {
public:
    DESCRIBED(RocketChaserMovement);

private:
    void EachFrame() override;

    Weak<RocketBrain> _brain;
};

/// Lets a rocket smoke once it has left the car.
class RocketVFXController : public Component {
public:
    DESCRIBED(RocketVFXController);

private:
    void WhenEnabled() override;

    Weak<SceneObject> smoke;
    Weak<RocketConfig> _config;
};

}  // namespace race
