#pragma once

#include "data/records/enums/car_enums.h"
#include "engine/core/asset.h"
#include "race/layer.h"

namespace race {

struct CarCategoryStats {
    DESCRIBED(CarCategoryStats);

    /// 0 for an unknown stat.
    float Get(StatType statType) const;

    float Speed = 0;  ///< In km/h.
    float Acceleration = 0;
    float Durability = 0;
    float Nitro = 0;
};

/// The stats of bots that are matched to the player: they grow with the difficulty and with the player's car.
class BotStatsBalanceSetupV2 : public Asset {
public:
    DESCRIBED(BotStatsBalanceSetupV2);

    float GetCalculatedStat(CarType carType, StatType statType, float difficultyFactor, int playerCarLevel) const;
    const CarCategoryStats& GetBaseStats(CarType carType) const;
    const CarCategoryStats& GetBonusStats(CarType carType) const;

    CarCategoryStats SportBaseStats, PickupBaseStats, HyperBaseStats, DefaultBaseStats;
    CarCategoryStats SportBonusStats, PickupBonusStats, HyperBonusStats, DefaultBonusStats;
};

}  // namespace race
