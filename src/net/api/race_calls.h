#pragma once

#include "data/records/campaign/campaign_progress.h"
#include "data/records/race/race_result.h"
#include "data/records/values/list_elements.h"
#include "net/http/api_call.h"

/// Race results and the campaign.
namespace net::ApiManager {

// A result is never lost: it is on disk when the call returns, and leaves the queue there once the server has accepted
// it.

/// Writes the send time into the request's `Code`.
ApiCall<> UpdateRaceResult(Shared<UpdateRaceResultRequest> request);
/// For a player who has finished while others still race: the result counts like this should the game end before
/// `UpdateRaceResultPvP`, which takes its place.
void KeepRaceResultPvP(const Shared<UpdateRaceResultRequestPvP>& request);
BytesCall UpdateRaceResultPvP(Shared<UpdateRaceResultRequestPvP> request);

/// Online, a claim that fails is queued too, but the caller gets the failure.
ApiCall<> FinishedWatchAdsEndGame(Shared<UpdateRaceResultRequest> request);
/// The history after the change.
ApiCall<List<StringPair>> UpdateRaceHistory(String raceLevelName, String result, String updatedLastRaceResult);
ApiCall<Shared<ClaimCampaignRewardResponseData>> OnClaimCampaignReward(Shared<ClaimCampaignRewardRequestData> request);
ApiCall<Shared<GetRaceResultResponse>> GetRaceResult(Shared<GetRaceResultRequest> request);

}  // namespace net::ApiManager
