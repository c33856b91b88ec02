#pragma once

#include "engine/math/curve.h"
#include "race/vehicle/base_car_machine.h"

namespace race {

class PhysicBody;

/// The machine of a race car. The acceleration that it allows falls with the speed: along a power curve, or through
/// the bands of its presets. It steers by turning the body; the velocity follows through the sideways grip.
class PhysicMachine : public BaseCarMachine, public ICore {
public:
    DESCRIBED(PhysicMachine);

    Weak<VirtualBody> Rb() const override;
    float NitroConsumeSpeed() const override { return _nitroConsumeSpeed; }
    float NatureDecelerationScale() const { return _natureDecelerationScale; }
    /// The present band, in km/h.
    Vector2 CurrentSpeedRange() const { return currentSpeedRange; }
    /// What it would allow at that speed, in the present band.
    float AccelerationAt(float speed) const {
        return HasAccelerationAdaptivelyConfig ? AccelerationWithinBand(speed) : AccelerationOnCurve(speed);
    }

    void SetStats(float maxSpeed, float maxAcceleration, float durability, float nitroDuration,
                  std::vector<Vector2> presets, float baseSpeed, float damageScale) override;
    void SetNitroSpeedStats(float accelerationOnNitro, float maxSpeedOnNitro) override;
    void OnRecoverSpeed(bool recovering) override;
    void TickUpdate(float dt) override;

private:
    void WhenEnabled() override;
    void WhenDisabled() override { GameCore::Remove(this); }

    void ChooseSpeedLimit();
    void UseBands();
    void UsePowerCurve(float maxSpeed, float maxAcceleration);

    void UpdateAttributes();
    void VertifyCarMaxSpeed();
    float AccelerationOnCurve(float speed) const;
    float AccelerationWithinBand(float speed) const;
    float AccelerationInBand();
    /// Chooses the band for a speed in km/h.
    void GetAdaptiveAcceleration(float speed);
    void HoldToBaseSpeed(float speed);

    float DriveAcceleration() const;
    void LevelInAir(float dt);
    void Turn(float dt);

    Weak<PhysicBody> _rb;
    float _maxSteerSpeed = 60;  ///< Degrees a second at full steering.
    float _nitroConsumeSpeed = 25;
    float _natureDecelerationScale = 4;  ///< Of the slowing above the allowed speed.
    float _maxSpeedScalerCap = 1.6f;     ///< Without presets, no effect raises the top speed by more than this factor.
    float _balanceParam = 0.5f;          ///< How quickly the pitch is levelled in the air.
    float _speedReductionFactor = 4;
    float speedRangeChangeOffset = 2.5f;  ///< Widens a band, so that some acceleration is left at its top.

    float speedLimit = 0;
    int currentAccelerationLevel = -1;
    bool changedAccelerationLevel = false;
    Vector2 currentSpeedRange;
    float currentSpeedRangeLength = 0;
    int _count = -1;  ///< The speed-ups that run, plus one during the hold.
    FloatModifier _speedLimitCap{"cap-speed", FloatStatModify::ClampMax, 0, StatModifyLevel::High};
    FloatModifier maxAccelerationModifier{"cap-acceleration", FloatStatModify::Override, 0, StatModifyLevel::High};
    FloatModifier MaxSpeedModifierOverride{"MaxSpeed_NitroRecover", FloatStatModify::Override, 0};
};

struct CarAccelerationCurve {
    DESCRIBED(CarAccelerationCurve);

    Curve accelerationCurve;
    Curve nitroAccelerationCurve;
};

/// Curves kept for designers; the machine does not read them.
class CarDriveConfig : public Component {
public:
    DESCRIBED(CarDriveConfig);

    CarAccelerationCurve PlayerAccelerationCurve;
    CarAccelerationCurve BotAccelerationCurve;
};

}  // namespace race
