/*
 * Registers the names of the skill, effect, nitro and warehouse enums.
 */
#include "data/records/enums/combat_enums.h"

#include "engine/core/describe.h"

namespace data {

// None is -3 and Booster is 0, so a zero-initialised SkillType is Booster, not None.
DESCRIBE_ENUM(SkillType, None, Random, Nitro, Booster, Blink, Shockwave, Shield, Oil, Storm, Mine, Rocket);
DESCRIBE_ENUM(SkillCategory, None, Speed, Defend, Passive, Proactive);
DESCRIBE_ENUM(SkillEffectType, TimeActive, IncreaseSpeed, DecreaseSpeed, IncreaseAcceleration, DecreaseAcceleration,
              IncreaseDurable, DecreaseDurable, IncreaseNitro, DecreaseNitro, Usage, BlinkDistance, Reliability,
              Cooldown, TimeSpeedChange, MoveSpeed, RadiusActive, NitroAmountAdd, NitroAmountSteal,
              IncreaseSpeedPercent, DecreaseSpeedPercent, Durable, TimeImpact, CoolDownStartGame, TargetAmount);
// Numbered apart from SkillType: Rocket is 4 here and 7 there, so a cast between them changes the
// meaning.
DESCRIBE_ENUM(EffectType, Blink, Invisible, Shield, Rocket, Bazooka, Spike, OilTrap, ShockWave, ElectricBall, Meteor);
DESCRIBE_ENUM(NitroType, GreenNitro, YellowNitro);
DESCRIBE_ENUM(BunkerType, Vip, Normal);

}  // namespace data
