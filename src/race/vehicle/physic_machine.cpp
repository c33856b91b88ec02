/*
 * Turns a car's throttle, brake and steering into forces and rotations on its body. Each tick
 * first refreshes the stats and speeds, then pushes the car forward, levels it in the air and
 * steers it, and the later steps rely on the refreshed values. The available acceleration comes
 * either from speed bands, when the car has presets, or from a curve that falls to zero at top
 * speed. Preset speeds are in km/h and the body's are in m/s. A counter of running speed-ups
 * decides when a banded car is slowed back to its base speed.
 */
#include "race/vehicle/physic_machine.h"

#include "engine/core/describe.h"
#include "engine/math/random.h"
#include "engine/physics/physics.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/body/physic_body.h"

namespace race {

DESCRIBE(PhysicMachine, FIELD(_rb), FIELD(_maxSteerSpeed), FIELD(_balanceParam), FIELD(_maxSpeedScalerCap),
         FIELD(speedRangeChangeOffset), FIELD(_natureDecelerationScale), FIELD(_speedReductionFactor));

Weak<VirtualBody> PhysicMachine::Rb() const {
    return _rb;
}

void PhysicMachine::SetStats(float maxSpeed, float maxAcceleration, float durability, float nitroDuration,
                             std::vector<Vector2> presets, float baseSpeed, float damageScale) {
    AdaptiveAccelerationPresets = std::move(presets);
    HasAccelerationAdaptivelyConfig = !AdaptiveAccelerationPresets.empty();
    BaseDurability = durability / 1000;
    // A full tank of 100 lasts nitroDuration seconds: 5 s means 20 per second.
    _nitroConsumeSpeed = 100 / nitroDuration;
    // Both branches below clamp to this limit, so it has to be chosen first.
    ChooseSpeedLimit();
    HasAccelerationAdaptivelyConfig ? UseBands() : UsePowerCurve(maxSpeed, maxAcceleration);

    // Without a base speed it lies 1 to 7 below the top speed, so 60 gives something between 53
    // and 59.
    if (baseSpeed <= 0) baseSpeed = maxSpeed - Random::Range(1.0f, 7.0f);
    BaseSpeed = ModifiableStat(baseSpeed);
    // Zero counts as not set.
    DamageScale = damageScale == 0 ? 1 : damageScale;
    OnRecoverSpeed(false);
    MaxSpeedModifierOverride->Value = baseSpeed;
}

void PhysicMachine::SetNitroSpeedStats(float accelerationOnNitro, float maxSpeedOnNitro) {
    AccelerationOnNitro = accelerationOnNitro;
    MaxSpeedOnNitro = std::min(maxSpeedOnNitro / KmhPerMetrePerSecond, speedLimit);
}

void PhysicMachine::OnRecoverSpeed(bool recovering) {
    // A count of 1 while recovering is the mark left by HoldToBaseSpeed, not a running speed-up. A
    // new speed-up cancels the hold and clears the mark, so the count goes 1, 0, 1 and not to 2.
    if (!recovering && _count == 1 && RecoveringAfterNitro) {
        MaxSpeed.RemoveModify(MaxSpeedModifierOverride);
        --_count;
    }
    _count += recovering ? -1 : 1;
    // No band has this level, so the next lookup treats its band as new and sets the acceleration
    // again.
    currentAccelerationLevel = -1;
    RecoveringAfterNitro = _count == 0;
}

void PhysicMachine::TickUpdate(float dt) {
    if (dt == 0) return;

    UpdateAttributes();
    _rb->AddRelativeForce({0, 0, DriveAcceleration()}, ForceMode::Acceleration);
    if (!OnGround) LevelInAir(dt);
    if (!CantSteer.FinalStat()) Turn(dt);
}

void PhysicMachine::WhenEnabled() {
    GameCore::Add(this);
    ChooseSpeedLimit();
}

void PhysicMachine::ChooseSpeedLimit() {
    _controller = Find<BaseCarController>();
    speedLimit = _controller && _controller->IsPlayerCar ? _playerSpeedLimit : _botSpeedLimit;
}

void PhysicMachine::UseBands() {
    // Bands above the limit shrink to it, which is why the limit is converted to km/h.
    for (auto& preset : AdaptiveAccelerationPresets) preset.x = std::min(preset.x, speedLimit * KmhPerMetrePerSecond);
    MaxSpeed = ModifiableStat(std::min(AdaptiveAccelerationPresets.back().x / KmhPerMetrePerSecond, speedLimit));
    currentAccelerationLevel = -1;
    changedAccelerationLevel = false;
    GetAdaptiveAcceleration(0);
}

void PhysicMachine::UsePowerCurve(float maxSpeed, float maxAcceleration) {
    MaxSpeed = ModifiableStat(maxSpeed);
    MaxAcceleration = ModifiableStat(maxAcceleration);
    // Bounds what multipliers can reach: a cap factor of 1.2 on a top speed of 50 stops at 60, or
    // at the speed limit if that is lower.
    MaxSpeed.AddModify(New<FloatStatModify>("cap-speed", FloatStatModify::ClampMax,
                                            std::min(_maxSpeedScalerCap * maxSpeed, speedLimit),
                                            StatModifyLevel::High));
    if (maxAcceleration <= 0)
        Log::Warning("{} Acceleration is Zero and not have adaptive acceleration config, check it out!", Name());
}

void PhysicMachine::UpdateAttributes() {
    // These come first because the speed check and the acceleration below read their final values.
    for (auto* const stat : {&MaxSpeed, &MaxAcceleration, &SteerWeight, &Brake}) stat->Update();
    CantSteer.Update();
    VertifyCarMaxSpeed();

    MovementSpeed = Length(_rb->Velocity());
    // A top speed of zero gives no acceleration, and it would be a zero divisor in
    // AccelerationOnCurve.
    if (MaxSpeed.FinalStat() > 0) {
        CurrentSpeed = MovementSpeed;
        CurrentAcceleration.SetBaseStat(HasAccelerationAdaptivelyConfig ? AccelerationInBand()
                                                                        : AccelerationOnCurve(CurrentSpeed));
    } else {
        CurrentAcceleration.SetBaseStat(0);
    }
    CurrentAcceleration.Update();

    // Signed, unlike MovementSpeed: it is negative when the car rolls backwards.
    ForwardSpeed = _rb->InverseTransformVector(_rb->Velocity()).z;
    OnRoad = true;
    OnGround = _rb->OnGround;
}

void PhysicMachine::VertifyCarMaxSpeed() {
    if (MaxSpeed.FinalStat() <= speedLimit) return;

    _speedLimitCap->Value = speedLimit;
    // The cap is added just for this one recalculation and then taken out, so it does not linger
    // among the modifiers.
    MaxSpeed.AddModify(_speedLimitCap);
    MaxSpeed.Update();
    MaxSpeed.RemoveModify(_speedLimitCap);
}

float PhysicMachine::AccelerationOnCurve(float speed) const {
    constexpr float Power = 0.6f;
    const float share = std::max(0.0f, speed) / MaxSpeed.FinalStat();
    // At half the top speed, 0.5 to the power 0.6 is about 0.66, leaving 34% of the acceleration.
    // Above top speed the result is negative and slows the car.
    const float allowed = MaxAcceleration.FinalStat() * (1 - std::pow(share, Power));
    return allowed < 0 ? allowed * _natureDecelerationScale : allowed;
}

float PhysicMachine::AccelerationInBand() {
    GetAdaptiveAcceleration(CurrentSpeed * KmhPerMetrePerSecond);
    // The tick that enters a new band gets the full acceleration, and reading the flag also clears
    // it.
    if (std::exchange(changedAccelerationLevel, false)) return MaxAcceleration;
    return AccelerationWithinBand(CurrentSpeed);
}

float PhysicMachine::AccelerationWithinBand(float speed) const {
    const float intoBand = speed - currentSpeedRange.x / KmhPerMetrePerSecond;
    // For a band from 20 to 30 m/s and an offset of 5, a speed of 25 leaves 1 - 5/15 = 67%. The
    // offset keeps some acceleration at the band's end: 33% at 30.
    const float allowed =
        MaxAcceleration.FinalStat() * (1 - intoBand / (speedRangeChangeOffset + currentSpeedRangeLength));
    const float excess = speed - MaxSpeed.FinalStat();
    return allowed < 0 || excess > 0 ? -excess / _speedReductionFactor * _natureDecelerationScale : allowed;
}

void PhysicMachine::GetAdaptiveAcceleration(float speed) {
    if (RecoveringAfterNitro) return HoldToBaseSpeed(speed);

    const auto& bands = AdaptiveAccelerationPresets;
    // Needs the presets in ascending order. With 60, 120 and 180, a speed of exactly 60 falls in
    // the second band; at or above the last one, the current band stays.
    const auto band = std::ranges::find_if(bands, [speed](const Vector2& preset) { return preset.x > speed; });
    if (band == bands.end()) return;

    const int level = static_cast<int>(band - bands.begin());
    currentSpeedRange = {level == 0 ? 0 : bands[level - 1].x, band->x};
    if (std::exchange(currentAccelerationLevel, level) == level) return;

    changedAccelerationLevel = true;
    currentSpeedRangeLength = currentSpeedRange.y / KmhPerMetrePerSecond - currentSpeedRange.x / KmhPerMetrePerSecond;
    maxAccelerationModifier->Value = band->y;
    // Removed before it is added again, so the stat holds it once.
    MaxAcceleration.RemoveModify(maxAccelerationModifier);
    MaxAcceleration.AddModify(maxAccelerationModifier);
    MaxAcceleration.Update();
}

void PhysicMachine::HoldToBaseSpeed(float speed) {
    // Runs once per recovery: the count of 1 set here keeps the override from being added again on
    // the next tick.
    if (_count == 0) {
        // The last band but one, or the first when there are fewer than three.
        const auto& bands = AdaptiveAccelerationPresets;
        const auto count = bands.size();
        currentSpeedRange = count < 3 ? Vector2(0, bands[0].x) : Vector2(bands[count - 3].x, bands[count - 2].x);
        MaxSpeed.AddModify(MaxSpeedModifierOverride);
        _count = 1;
    }
    // The hold ends as soon as the car is no faster than its base speed, with that speed converted
    // to km/h to match the argument.
    if (_count == 1 && BaseCarSpeed() * KmhPerMetrePerSecond >= speed) {
        RecoveringAfterNitro = false;
        MaxSpeed.RemoveModify(MaxSpeedModifierOverride);
        _count = 0;
    }
}

float PhysicMachine::DriveAcceleration() const {
    const float allowed = CurrentAcceleration;
    // A brake that went on pushing would fly a parked car away backwards, once a bump had lifted it off the road.
    if (Brake.FinalStat() > 0 && ForwardSpeed <= 0) return 0;
    // Takes the stronger slowdown: a brake of 0.5 on a base of 20 asks for -10, but if excess
    // speed already gives -12, that stays.
    if (Brake.FinalStat() > 0) return std::min(-Brake.FinalStat() * BaseMaxAcceleration(), allowed);
    if (Accel < 0) return std::min(Accel * BaseMaxAcceleration(), allowed);
    return Accel * allowed;
}

void PhysicMachine::LevelInAir(float dt) {
    constexpr float NoseDownDegrees = 5;
    constexpr float MaxRollAngle = 25;
    constexpr float MaxBalanceSpeed = 25;
    const auto transform = GetTransform();
    _rb->AddForce(Physics::Gravity(), ForceMode::Acceleration);

    const Vector3 level = Normalized(ProjectOnPlane(transform->Forward(), Vectors::Up));
    // Turns a share of the way per tick towards a level heading with the nose 5 degrees down.
    _rb->SetRotation(Slerp(_rb->Rotation(), LookRotation(AngleAxis(NoseDownDegrees, transform->Right()) * level),
                           _balanceParam * dt));

    const Vector3 forward = transform->Forward();
    const float roll = SignedAngle(transform->Up(), Vectors::Up, forward);
    if (std::abs(roll) <= MaxRollAngle) return;

    // Only the roll beyond the limit is corrected: at 40 degrees the up vector turns by 15, which
    // leaves 25.
    const Vector3 up = AngleAxis(roll - Math::Clamp(roll, -MaxRollAngle, MaxRollAngle), forward) * transform->Up();
    _rb->SetRotation(Slerp(_rb->Rotation(), LookRotation(forward, up), MaxBalanceSpeed * dt));
}

void PhysicMachine::Turn(float dt) {
    const Vector3 axis = OnGround ? GetTransform()->Up() : Vectors::Up;
    // Half steering at 90 degrees per second and a weight of 1 turns the car 0.9 degrees in a 0.02
    // s tick.
    _rb->SetRotation(_rb->Rotation() * AngleAxis(Steer * _maxSteerSpeed * dt * SteerWeight.FinalStat(), axis));
}

}  // namespace race
