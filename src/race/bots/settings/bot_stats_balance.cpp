/*
 * Works out a bot's stat from a base table and a bonus table, both chosen by car type.
 * `GetCalculatedStat` reads the same stat from each, then adds the bonus once for each level of
 * the player's car above the first, and once more scaled by the difficulty. Car types without
 * tables of their own use the default pair.
 */
#include "race/bots/settings/bot_stats_balance.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE(CarCategoryStats, FIELD(Speed), FIELD(Acceleration), FIELD(Durability), FIELD(Nitro));
DESCRIBE(BotStatsBalanceSetupV2, FIELD(SportBaseStats), FIELD(PickupBaseStats), FIELD(HyperBaseStats),
         FIELD(DefaultBaseStats), FIELD(SportBonusStats), FIELD(PickupBonusStats), FIELD(HyperBonusStats),
         FIELD(DefaultBonusStats));

float CarCategoryStats::Get(StatType statType) const {
    switch (statType) {
        case StatType::Speed: return Speed;
        case StatType::Acceleration: return Acceleration;
        case StatType::Durability: return Durability;
        case StatType::Nitro: return Nitro;
    }
    return 0;
}

float BotStatsBalanceSetupV2::GetCalculatedStat(CarType carType, StatType statType, float difficultyFactor,
                                                int playerCarLevel) const {
    const float bonus = GetBonusStats(carType).Get(statType);
    // With a base of 200, a bonus of 5, a factor of 0.5 and level 4, this is 202.5, and three more
    // bonuses make 217.5. Level 1 adds none; level 0 would take one away.
    const float atFirstLevel = GetBaseStats(carType).Get(statType) + bonus * difficultyFactor;
    return bonus * static_cast<float>(playerCarLevel - 1) + atFirstLevel;
}

const CarCategoryStats& BotStatsBalanceSetupV2::GetBaseStats(CarType carType) const {
    switch (carType) {
        case CarType::Sport: return SportBaseStats;
        case CarType::Pickup: return PickupBaseStats;
        case CarType::HyperCar: return HyperBaseStats;
        default: return DefaultBaseStats;
    }
}

const CarCategoryStats& BotStatsBalanceSetupV2::GetBonusStats(CarType carType) const {
    switch (carType) {
        case CarType::Sport: return SportBonusStats;
        case CarType::Pickup: return PickupBonusStats;
        case CarType::HyperCar: return HyperBonusStats;
        default: return DefaultBonusStats;
    }
}

}  // namespace race
