#pragma once

#include "race/vehicle/base_car_machine.h"

namespace race {

class PhysicBody;

/// The machine of a race car. The acceleration that it allows falls with the speed: along a power curve, or through
/// the bands of its presets. It steers by turning the body, and the sideways grip then turns the velocity.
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

    // Settings. They come from the car's template, and nothing changes them afterwards.

    Weak<PhysicBody> _rb;
    float _maxSteerSpeed = 60;   ///< Degrees a second that the car turns at full steering; above 0.
    float _balanceParam = 0.5f;  ///< The share of its pitch that a flying car levels in a second, from 0.
    /// Without presets, no effect raises the top speed by more than this factor; from 1.
    float _maxSpeedScalerCap = 1.6f;
    /// Widens each band by so many m/s, from 0, so that some acceleration is left at its top.
    float speedRangeChangeOffset = 2.5f;
    /// A car that is faster than it may be slows down by this many times what the power curve gives; above 0.
    float _natureDecelerationScale = 4;
    /// With presets, it slows down by the value above divided by this one, for each m/s too much; above 0.
    float _speedReductionFactor = 4;

    // What `SetStats` works out for this car.

    float speedLimit = 0;           ///< m/s, whatever acts on the car.
    float _nitroConsumeSpeed = 25;  ///< Units a second, of a tank of 100.

    // How the car drives at the moment.

    int currentAccelerationLevel = -1;      ///< The index of the present band, or -1 to have it chosen anew.
    bool changedAccelerationLevel = false;  ///< For one tick, a new band then gives its whole acceleration.
    Vector2 currentSpeedRange;              ///< Of the present band, in km/h.
    float currentSpeedRangeLength = 0;      ///< The same band's width, in m/s.
    /// How many speed-ups run. While the car is held to its base speed after the last, that counts as one more. A new
    /// machine has -1, which `SetStats` makes 0.
    int _count = -1;
    FloatModifier _speedLimitCap{"cap-speed", FloatStatModify::ClampMax, 0, StatModifyLevel::High};
    FloatModifier maxAccelerationModifier{"cap-acceleration", FloatStatModify::Override, 0, StatModifyLevel::High};
    FloatModifier MaxSpeedModifierOverride{"MaxSpeed_NitroRecover", FloatStatModify::ClampMax, 0};
};

}  // namespace race
