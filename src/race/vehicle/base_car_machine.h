#pragma once

#include <array>
#include <vector>

#include "common/math/math_extend.h"
#include "common/stats/stat_fields.h"
#include "race/vehicle/body/virtual_body.h"

namespace race {

class BaseCarController;

constexpr float KmhPerMetrePerSecond = MathExtend::MeterPerSecondToKmPerHour;

/// Turns steering, throttle and the car's stats into motion. An effect acts on a car by adding a modifier to one of
/// the stats here, which counts from the next tick. Speeds are in m/s and accelerations in m/s², unless they say
/// otherwise.
class BaseCarMachine : public Component {
public:
    DESCRIBED(BaseCarMachine);

    /// The share of its strength that the first, second, third and any later stacked speed-up gets.
    static constexpr std::array RatioSpeedUp{1.0f, 0.5f, 0.25f, 0.125f};
    static float GetRatio(int speedUpCount) { return RatioSpeedUp[Math::Clamp(speedUpCount, 1, 4) - 1]; }

    virtual Weak<VirtualBody> Rb() const = 0;
    /// Units a second, of a tank of 100.
    virtual float NitroConsumeSpeed() const = 0;

    /// Once, when the car is built. `presets` are bands of (upper speed in km/h, acceleration), ascending; with them,
    /// the last band gives the top speed. `durability` is in thousandths. A `baseSpeed` of 0 picks one a little below
    /// `maxSpeed`, and a `damageScale` of 0 means 1.
    virtual void SetStats(float maxSpeed, float maxAcceleration, float durability, float nitroDuration,
                          std::vector<Vector2> presets, float baseSpeed, float damageScale) = 0;
    void SetNitroStats(float percentSpeedOnNitro, float percentAccelerationOnNitro);
    /// `maxSpeedOnNitro` is in km/h.
    virtual void SetNitroSpeedStats(float accelerationOnNitro, float maxSpeedOnNitro) = 0;
    /// A speed-up calls this with false when it starts and with true when it ends. After the last has ended, a car with
    /// presets is held to its base speed until it has slowed down to it.
    virtual void OnRecoverSpeed(bool recovering) = 0;

    /// Both are clamped to -1..1.
    void SetControl(float steer, float accel);
    void SetSteering(float steer) { Steer = Math::Clamp(steer, -1, 1); }
    void ScaleSpeed(float scale) { Rb()->SetVelocity(Rb()->Velocity() * scale); }
    void ScaleSpeedNonShakeCamera(float scale);
    void SetCurrentSpeed(float speed) { CurrentSpeed = speed; }
    void SetSpeedUpCount(bool additive) { SpeedUpCount += additive ? 1 : -1; }

    float BaseCarSpeed() const { return BaseSpeed.BaseStat(); }
    float BaseMaxSpeed() const { return MaxSpeed.BaseStat(); }
    float BaseMaxAcceleration() const { return MaxAcceleration.BaseStat(); }
    float BonusSpeedFromAccessories() const { return BaseMaxSpeed() - BaseCarSpeed(); }

    // The stats that effects modify. `SetStats` gives each car its own.

    ModifiableStat<float> MaxSpeed{55};
    ModifiableStat<float> BaseSpeed{55};  ///< The top speed that the car would have without its accessories.
    ModifiableStat<float> MaxAcceleration{20};
    ModifiableStat<float> CurrentAcceleration;  ///< What is allowed at the present speed. Negative above the top speed.
    ModifiableStat<bool> CantSteer;
    ModifiableStat<float> Brake;           ///< From 0: a car that rolls forwards slows by so many base accelerations.
    ModifiableStat<float> SteerWeight{1};  ///< From 0: scales how quickly the car turns.

    // What the driver wants, each from -1 to 1.

    float Accel = 0;  ///< Negative brakes or reverses.
    float Steer = 0;  ///< Positive turns right.

    // How the car moved in the last tick.

    bool OnRoad = false;
    bool OnGround = false;
    float MovementSpeed = 0;
    float ForwardSpeed = 0;  ///< Negative when rolling backwards.
    float CurrentSpeed = 0;  ///< Like `MovementSpeed`, but it keeps its value while the top speed is 0.

    // What else the car was built with.

    float BaseDurability = 0;           ///< From 0 to 1.
    float DamageScale = 1;              ///< Above 0: scales the strength of combat effects on this car.
    float NitroSpeedScaler = 1;         ///< From 1: what nitro multiplies the top speed by.
    float NitroAccelerationScaler = 1;  ///< From 1, and the same for the acceleration.
    float AccelerationOnNitro = 0;
    float MaxSpeedOnNitro = 0;
    bool HasAccelerationAdaptivelyConfig = false;
    std::vector<Vector2> AdaptiveAccelerationPresets;  ///< The `presets` of `SetStats`.

    // Speed-ups.

    int SpeedUpCount = 0;               ///< How many run.
    bool RecoveringAfterNitro = false;  ///< The last one has ended, and the car has yet to slow down to its base speed.

    bool NonShakeCamera = false;  ///< The camera skips one shake, and clears this.

protected:
    // Settings of the car's template: no effect makes a car faster than this.
    float _playerSpeedLimit = 300;
    float _botSpeedLimit = 300;

    Weak<BaseCarController> _controller;
};

}  // namespace race
