/*
 * Assigns wire numbers to the PvP season record and to the messages that claim milestones or set
 * the campaign rank.
 */
#include "data/records/rank/rank_messages.h"

#include "data/records/rank/rank_config.h"
#include "data/wire/describe_record.h"

namespace data {

// Number 4 is skipped, and Duration stays at 5.
DESCRIBE(PVPSeasonInfo, WIRE(1, SeasonID), WIRE(2, StartTime), WIRE(3, EndTime), WIRE(5, Duration));
// A PvP milestone is named by season and score, a campaign one by its index.
DESCRIBE(ClaimPVPRankMilestoneRequest, WIRE(1, SeasonID), WIRE(2, RankScore));
DESCRIBE(ClaimPVPRankMilestoneResponse, WIRE(1, RankMilestoneRewards));
DESCRIBE(ClaimRankMilestoneRequest, WIRE(1, MilestoneIndex));
DESCRIBE(UpdateRankScoreRequest, WIRE(1, RankScore));
DESCRIBE(UpdateRankTypeRequest, WIRE(1, RankType));

}  // namespace data
