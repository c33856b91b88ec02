#pragma once

#include "data/records/record.h"

namespace data {

struct RankMilestoneReward;
struct RankRewardProcess;
struct RewardItem;
struct TopRankReward;
struct TopRewardConfig;

/// One threshold of the campaign rank.
struct RankConfig {
    DESCRIBED(RankConfig);

    int RankScore{};
    List<Shared<RewardItem>> Rewards{};
    int RankType{};  ///< The tier that it belongs to.
};

/// One step of the PvP rank.
struct RankTypeConverter {
    DESCRIBED(RankTypeConverter);

    int RankId{};
    int RankType{};     ///< The tier that it belongs to.
    String RankName{};  ///< A term, whose text may hold "{0}" for `SubRankId`.
    int RankScore{};    ///< Upper bound: a score belongs to the first step whose bound exceeds it.
    int SubRankId{};    ///< The number within the tier, or 0.
};

/// The rewards of a PvP season.
struct RankingSeasonConfig {
    DESCRIBED(RankingSeasonConfig);

    int SeasonId{};  ///< Seasons repeat: season n uses the id n modulo the number of entries.
    Dictionary<int, Shared<data::RankRewardProcess>> RankRewardProcess{};  ///< By rank id.
    List<Shared<TopRankReward>> TopRankRegionRewards{};
    List<Shared<TopRankReward>> TopRankWorldRewards{};
    int SeasonDuration{};  ///< Days.
};

/// The milestones of one rank.
struct RankRewardProcess {
    DESCRIBED(RankRewardProcess);

    int RankId{};
    List<Shared<RankMilestoneReward>> RankMilestoneRewards{};
};

/// The reward for reaching a rank score.
struct RankMilestoneReward {
    DESCRIBED(RankMilestoneReward);

    int RankScore{};  ///< Also the milestone's id among the claimed ones.
    List<Shared<RewardItem>> Rewards{};
};

/// An end-of-season reward.
struct TopRankReward {
    DESCRIBED(TopRankReward);

    int TopRank{};  ///< The last place that earns it.
    List<Shared<RewardItem>> Rewards{};
};

/// When the server ends a season, and what it then gives.
struct EndSeasonConfig {
    DESCRIBED(EndSeasonConfig);

    String CronTrigger{};
    Shared<TopRewardConfig> WorldRewardConfig{};
    Shared<TopRewardConfig> RegionRewardConfig{};
};

/// The end-of-season rewards of one leaderboard, for the server.
struct TopRewardConfig {
    DESCRIBED(TopRewardConfig);

    int Top{};
    int Min{};
    Dictionary<int, List<Shared<RewardItem>>> Rewards{};
};

}  // namespace data
