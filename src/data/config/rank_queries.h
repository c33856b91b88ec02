#pragma once

#include "data/records/rank/rank_config.h"
#include "engine/math/vector.h"

// Unless it says otherwise, a query here gives an absent record, an empty list or 0 when it fails.

namespace data::ConfigData {

// The ladder: the score thresholds of each rank type.

/// A new list; null without a ladder.
List<Shared<RankConfig>> GetListRankConfigByRankType(int rankType);
/// Falls back to a new entry of rank type 1 at score 0.
Shared<RankConfig> GetLastRankConfigByRankType(int rankType);
/// The last entry of the next rank type.
Shared<RankConfig> GetNextRankConfig(int currentRankType);
int GetLastPreviousRankPoint(int currentRankType);
/// From the rank type's lowest threshold to its highest.
int GetRankValueToUpRank(int rankType);

// The converters: a score belongs to the first one whose `RankScore` exceeds it, or else to the last.

/// Throws without a PvP configuration.
List<Shared<RankTypeConverter>> GetRankTypeConverters();
int GetRankIdByScore(int score);
/// Leaves the configuration's converters sorted by score.
Shared<RankTypeConverter> GetRankTypeConverterByScore(int score);
Shared<RankTypeConverter> GetRankTypeConverterById(int rankId);
/// From x up to, but without, y. An unknown rank has the top score for both.
Vector2 GetRankPointRangeById(int rankId);

/// The points for a finishing place.
int GetRankBonusPoints(int rank);
/// The same, but a place without points is an error.
int GetRankPoint(int dataRankNumber);

/// Season ids cycle through the configured seasons.
Shared<RankingSeasonConfig> GetRankSeasonConfig(int seasonId);
List<Shared<TopRankReward>> GetPVPTopWorldRankRewards(int seasonId);
List<Shared<TopRankReward>> GetPVPTopRegionRankRewards(int seasonId);
List<Shared<RankMilestoneReward>> GetRankMileStoneReward(int seasonId, int rankId);
/// Tries `format`, then the usual forms of a date. Falls back to the earliest time.
DateTime ConvertStringToDateTime(const String& stringTime, const String& format);

}  // namespace data::ConfigData
