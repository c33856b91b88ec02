#pragma once

#include "engine/math/curve.h"
#include "race/hazards/traffic/car_obstacle_controller.h"

namespace race {

/// Drives along until the race is upon it, and then swerves from point to point with its lights blinking.
class SwervingTruck : public CarObstacleController {
public:
    DESCRIBED(SwervingTruck);

    void Process(float dt) override;

protected:
    void OnStart() override;
    /// A point of the swerve, as for a truck right of the centre line; one on the left gets its mirror image.
    Vector3 SwervePoint(float ahead, float offset) const;

    virtual void BeginSwerve() = 0;
    /// It has reached the point of the present `State`.
    virtual void BeginNextStep() = 0;
    virtual float StepSpeed() const { return ForwardSpeed; }
};

/// Sheds its logs, which roll about and then stay on the road.
class LogTruckController : public SwervingTruck {
public:
    DESCRIBED(LogTruckController);

    void Interact(Weak<BaseCarController> vehicle) override;

private:
    void HideObstacle() override;
    void BeginSwerve() override;
    void BeginNextStep() override;
    Routine DropLogs();

    std::vector<Weak<Rigidbody>> _listWoodRb;  ///< Three at least.
};

/// Skids across the road, tips over and explodes.
class OilTruckController : public SwervingTruck {
public:
    DESCRIBED(OilTruckController);

    void Process(float dt) override;

    // For its animations to call.
    void SpawnExplosion() { _explosionObject->Play(); }
    void StartShake() { StartRoutine(ShakeCamera()); }
    void PlayAnimationOilTruck(VehicleAnimation anim) { CrossFadeTo(anim); }

private:
    void BeginSwerve() override;
    void BeginNextStep() override;
    float StepSpeed() const override { return State == CarBotState::ActionThird ? _thirdSpeed : ForwardSpeed; }
    Vector3 EndPoint() const;
    void ShowNotice();
    Routine Dump();
    Routine ShakeCamera();

    Weak<Transform> _carHead;
    Vector3 _quaternionOffsetSecond;  ///< The whole turn of the dump in degrees, for a truck that began on the right.
    std::vector<Weak<Transform>> _transToDump;  ///< The pivots for one that began on the right, and on the left.
    std::vector<Weak<Transform>> _bodyRots;     ///< The tank's own, likewise.
    Weak<Transform> _rootAnimation;
    Weak<ParticleSystem> _explosionObject;
    std::vector<Weak<Renderer>> _shadows;
    float _thirdSpeed = 12.7f;
    float _timeToDump = 1;
    float _timeBodyPull = 0.25f;  ///< The start of the dump, in which only the tank leans.
    float _speedHeadRot = 50;

    // The camera's shake.
    float _power = 1;
    float _frequency = 1;
    float _duration = 0.5f;
    Curve _shakeCurve;
};

}  // namespace race
