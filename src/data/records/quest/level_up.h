#pragma once

#include "data/records/record.h"

namespace data {

struct RewardItem;

/// What it takes to leave one player level, and what that gives.
struct LevelUpReward {
    DESCRIBED(LevelUpReward);

    int Exp{};
    List<Shared<RewardItem>> Rewards{};
};

/// Claims a level-up.
struct LevelUpRequestData {
    DESCRIBED(LevelUpRequestData);

    bool IsX2Reward{};         ///< Doubled by an ad.
    std::int64_t ClaimedAt{};  ///< In Unix milliseconds by the server's clock; 0 from an earlier version.
};

/// The outcome of a level-up.
struct LevelUpRewardResponseData {
    DESCRIBED(LevelUpRewardResponseData);

    int NewLevel{};
    int NewExp{};  ///< What is left within the new level.
    List<Shared<RewardItem>> QuantityReward{};
    bool IsLocal{};  ///< Worked out offline.
};

}  // namespace data
