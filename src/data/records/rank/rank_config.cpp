/*
 * Assigns wire numbers to the rank thresholds, milestones and season rewards.
 */
#include "data/records/rank/rank_config.h"

#include "data/records/values/reward_item.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(RankConfig, WIRE(1, RankScore), WIRE(2, Rewards), WIRE(3, RankType));
// RankScore is an exclusive bound: with bounds 100 and 200, a score of 100 belongs to the second
// step.
DESCRIBE(RankTypeConverter, WIRE(1, RankId), WIRE(2, RankType), WIRE(3, RankName), WIRE(4, RankScore),
         WIRE(5, SubRankId));
// With 4 entries, season 6 uses id 2 and season 4 uses id 0, so the ids have to start at 0.
DESCRIBE(RankingSeasonConfig, WIRE(1, SeasonId), WIRE(2, RankRewardProcess), WIRE(3, TopRankRegionRewards),
         WIRE(4, TopRankWorldRewards), WIRE(5, SeasonDuration));
// Number 2 is skipped, and the milestones stay at 3.
DESCRIBE(RankRewardProcess, WIRE(1, RankId), WIRE(3, RankMilestoneRewards));
DESCRIBE(RankMilestoneReward, WIRE(1, RankScore), WIRE(2, Rewards));
DESCRIBE(TopRankReward, WIRE(1, TopRank), WIRE(2, Rewards));
DESCRIBE(EndSeasonConfig, WIRE(1, CronTrigger), WIRE(2, WorldRewardConfig), WIRE(3, RegionRewardConfig));
DESCRIBE(TopRewardConfig, WIRE(1, Top), WIRE(2, Min), WIRE(3, Rewards));

}  // namespace data
