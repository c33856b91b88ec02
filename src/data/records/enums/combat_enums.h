#pragma once

#include <cstdint>

#include "engine/core/described.h"

namespace data {

/// A skill or item as the race effects see it. The negative ones are not real skills.
enum class SkillType : std::int32_t {
    None = -3,
    Random = -2,
    Nitro = -1,
    Booster = 0,
    Blink = 1,
    Shockwave = 2,
    Shield = 3,
    Oil = 4,
    Storm = 5,
    Mine = 6,
    Rocket = 7,
};
DESCRIBED_ENUM(SkillType);

/// The category of a car skill.
enum class SkillCategory : std::int32_t { None = 0, Speed = 1, Defend = 2, Passive = 3, Proactive = 4 };
DESCRIBED_ENUM(SkillCategory);

/// The key of one value in the base and upgrade tables of items and skills.
enum class SkillEffectType : std::int32_t {
    TimeActive = 0,
    IncreaseSpeed = 1,
    DecreaseSpeed = 2,
    IncreaseAcceleration = 3,
    DecreaseAcceleration = 4,
    IncreaseDurable = 5,
    DecreaseDurable = 6,
    IncreaseNitro = 7,
    DecreaseNitro = 8,
    Usage = 9,
    BlinkDistance = 10,
    Reliability = 11,
    Cooldown = 12,
    TimeSpeedChange = 13,
    MoveSpeed = 14,
    RadiusActive = 15,
    NitroAmountAdd = 16,
    NitroAmountSteal = 17,
    IncreaseSpeedPercent = 18,
    DecreaseSpeedPercent = 19,
    Durable = 20,
    TimeImpact = 21,
    CoolDownStartGame = 22,
    TargetAmount = 23,
};
DESCRIBED_ENUM(SkillEffectType);

/// The combat effects of a race, each drawn by its configured rate.
enum class EffectType : std::int32_t {
    Blink = 1,
    Invisible = 2,
    Shield = 3,
    Rocket = 4,
    Bazooka = 5,
    Spike = 6,
    OilTrap = 7,
    ShockWave = 8,
    ElectricBall = 9,
    Meteor = 10,
};
DESCRIBED_ENUM(EffectType);

/// The colour of a nitro effect.
enum class NitroType : std::int32_t { GreenNitro = 1, YellowNitro = 2 };
DESCRIBED_ENUM(NitroType);

/// The warehouse from which combat items are drawn.
enum class BunkerType : std::int32_t { Vip = 0, Normal = 1 };
DESCRIBED_ENUM(BunkerType);

}  // namespace data
