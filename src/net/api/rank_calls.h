#pragma once

#include "data/records/rank/leaderboard.h"
#include "data/records/rank/rank_messages.h"
#include "net/http/api_call.h"

/// Ranked seasons, their rewards, and the leaderboards.
namespace net::ApiManager {

/// A `PVPSeasonInfo`.
BytesCall GetPVPSeasonInfo();
/// A `GetPVPLeaderBoardResponse`.
BytesCall GetPVPLeaderBoard(Shared<GetPVPLeaderBoardRequest> request);
ApiCall<Shared<ClaimPVPRankMilestoneResponse>> ClaimPVPRankMilestoneReward(
    Shared<ClaimPVPRankMilestoneRequest> request);
ApiCall<Shared<ClaimPVPRankMilestoneResponse>> ClaimPVPRankMilestoneRewardMany(
    Shared<ClaimPVPRankMilestoneRequest> request);
ApiCall<> ClaimRankMilestone(Shared<ClaimRankMilestoneRequest> request);
/// A `GetLeaderBoardDataResponse`.
BytesCall GetLeaderBoardData(Shared<GetLeaderBoardRequest> request);

}  // namespace net::ApiManager
