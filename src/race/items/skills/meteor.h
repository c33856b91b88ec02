#pragma once

#include <unordered_map>

#include "race/hazards/collision_reactor.h"
#include "race/items/running_attachment.h"
#include "race/vehicle/nitro/adaptive_speed_up.h"

namespace race {

/// A meteor's hit: slows the car, shoves it and spins it. A second one is thrown off while it lasts.
class CarHitMeteorAttachment : public Running<Attachment>, public IInterruptAttachment, public IUnpushableAttachment {
public:
    DESCRIBED(CarHitMeteorAttachment);

    /// Names the meteor's car. Call it before the hit is attached.
    void SetController(Weak<Transform> controller) { _controller = controller; }

    float SpeedReduction = 0.3f;

private:
    void Begin() override;
    void Tick(float dt) override;
    void End() override { _target->CantSteer().RemoveModify(_canSteer); }
    void HandleAddAttachment(Weak<Attachment> attachment) override;

    float _duration = 1;
    float _pushStrength = 100;
    Shared<BooleanStatModify> _canSteer = New<BooleanStatModify>("Steer", BooleanStatModify::Override, true);
    Weak<Transform> _controller;
    float _timer = 0;
};

/// The volume around a meteor that hits the cars it touches.
class MeteorSkillCollisionReactor : public CollisionReactor {
public:
    DESCRIBED(MeteorSkillCollisionReactor);

    void SetController(Weak<Transform> controller) { _controller = controller; }
    /// At most once in `wait` seconds for each car.
    bool CanCollide(Weak<BaseCarController> car, float wait);

private:
    void HandleInteract(Weak<BaseCarController> vehicle) override;

    Weak<CarHitMeteorAttachment> _carHitMeteor;
    Weak<Transform> _controller;
    std::unordered_map<Weak<BaseCarController>, double> carDict;  ///< When each car was last hit.
};

/// The pickup's skill: a burning ram, until its time is up, something interrupts it or the car finishes.
class MeteorSkill : public Interruptible<UniqueAttachment>,
                    public IPositiveAttachment,
                    public IRammingAttachment,
                    public IFullThrottleAttachment {
public:
    DESCRIBED(MeteorSkill);

    /// The size of truck for which the flames are made.
    static constexpr Vector3 DefaultMeshByBigTruck{2.106f, 1.435f, 4.656f};

    std::string_view Code() const override { return "MeteorSkill"; }

    float SkillDuration = 3;  ///< Of a car without tuning.
    Weak<SceneObject> Effect;
    Event<> OnSkillEnded;  ///< Raised half a second before the end.

private:
    void WhenCreated() override;
    void Begin() override;
    void Tick(float dt) override;
    void LateInFrame() override;
    void End() override;
    void Interrupt() override { _skillTimer = 0; }
    void SetBurning(bool burning);
    void SetZoomed(bool zoomed);

    Weak<MeteorSkillCollisionReactor> _reactor;
    FloatModifier _steeringScaler{"Meteor", FloatStatModify::Multiply, 1};

    AdaptiveSpeedUp _speedUp{"MeteorAddMaxSpeed"};
    Vector3 _scaleDefault;
    float _skillTimer = 0;
    bool _isPlayedExitFx = false;
    bool _isZoomed = false;
};

}  // namespace race
