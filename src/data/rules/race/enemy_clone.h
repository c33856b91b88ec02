#pragma once

#include "data/records/race/car_enemy.h"

namespace data::ConfigHelper {

/// A copy for one bot. It shares the lists and records of the original, and lacks its nitro and acceleration tuning.
inline Shared<CarEnemyInfo> Clone(const Shared<CarEnemyInfo>& enemy) {
    if (!enemy) return nullptr;
    const auto copy = New<CarEnemyInfo>(*enemy);
    copy->PercentSpeedOnNitro = 0;
    copy->AccelerationOnNitro = 0;
    copy->AdaptiveAcceleration = nullptr;
    return copy;
}

}  // namespace data::ConfigHelper
