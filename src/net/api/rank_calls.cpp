#include "net/api/rank_calls.h"

#include "net/api/call_sequence.h"
#include "net/offline/fetch_twins.h"

namespace net::ApiManager {

BytesCall GetPVPSeasonInfo() {
    return Call<Shared<Bytes>>(Get(ApiList::GetPVPSeasonInfo));
}

BytesCall GetPVPLeaderBoard(Shared<GetPVPLeaderBoardRequest> request) {
    return Call<Shared<Bytes>>(Post(ApiList::GetPVPLeaderBoard, request));
}

ApiCall<Shared<ClaimPVPRankMilestoneResponse>> ClaimPVPRankMilestoneReward(
    Shared<ClaimPVPRankMilestoneRequest> request) {
    return Call<Shared<ClaimPVPRankMilestoneResponse>>(Post(ApiList::ClaimPVPRankMilestoneReward, request).OnTap());
}

ApiCall<Shared<ClaimPVPRankMilestoneResponse>> ClaimPVPRankMilestoneRewardMany(
    Shared<ClaimPVPRankMilestoneRequest> request) {
    return Call<Shared<ClaimPVPRankMilestoneResponse>>(Post(ApiList::ClaimPVPRankMilestoneRewardMany, request).OnTap());
}

ApiCall<> ClaimRankMilestone(Shared<ClaimRankMilestoneRequest> request) {
    return Call(Post(ApiList::ClaimRankMilestone, request).EvenOffline().OnTap());
}

BytesCall GetLeaderBoardData(Shared<GetLeaderBoardRequest> request) {
    return Call<Shared<Bytes>>(Post(ApiList::GetLeaderBoard, request).With(TwinAnswers::OnlineWithoutReply),
                               Twin(LocalDatabaseManager::GetLeaderBoardLocalData));
}

}  // namespace net::ApiManager
