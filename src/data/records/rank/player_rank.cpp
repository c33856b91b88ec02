/*
 * Assigns wire numbers to a player's campaign and PvP standings.
 */
#include "data/records/rank/player_rank.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(PlayerRank, WIRE(1, BestRankType), WIRE(2, BestRankScore), WIRE(3, CurrentRankType), WIRE(4, CurrentRankScore),
         WIRE(5, CarRankScoreData));
DESCRIBE(CarRankScoreData, WIRE(1, CarId), WIRE(2, Score));
// RankScore is a single value, while BestRankScore and MatchCount are lists whose entries each
// name their season.
DESCRIBE(PVPRankData, WIRE(1, AccountID), WIRE(2, RankScore), WIRE(3, BestRankScore), WIRE(4, RewardClaimProgress),
         WIRE(5, MatchCount));
DESCRIBE(PVPBestRankScore, WIRE(1, SeasonID), WIRE(2, Score));
DESCRIBE(PVPMatchCount, WIRE(1, SeasonID), WIRE(2, MatchCount));

}  // namespace data
