/*
 * Describes campaign progress and its requests for the wire.
 */
#include "data/records/campaign/campaign_progress.h"

#include "data/wire/describe_record.h"

namespace data {

// The two match lists have separate numbers, 1 and 3, with the claimed flag between them.
DESCRIBE(MapProcessData, WIRE(1, MatchProcessData), WIRE(2, IsClaimedReward), WIRE(3, NonLinearMatchProcessDatas));
DESCRIBE(MatchProcessData, WIRE(1, TotalMissionComplete), WIRE(2, RaceTime), WIRE(3, RaceResultValue),
         WIRE(4, NumberTimesPlayed), WIRE(5, BestRankScore), WIRE(6, ModeCampaignValue), WIRE(7, DifficultMatchValue));
DESCRIBE(ClaimCampaignRewardRequestData, WIRE(1, CampaignId));
// Has no fields, since the return code carries the outcome.
DESCRIBE(ClaimCampaignRewardResponseData);
DESCRIBE(UnlockSelectedMapRequest, WIRE(1, MapIndex), WIRE(2, MatchIndex));

}  // namespace data
