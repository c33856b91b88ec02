#pragma once

#include "data/records/quest/quest_messages.h"
#include "net/http/api_call.h"

/// Daily and weekly quests.
namespace net::ApiManager {

/// The stored quests also stand in for a refusal.
ApiCall<Shared<GetQuestsResponseData>> GetQuestDatas();
/// Absent unless the claim was granted. Without the server, only a skipped quest can be claimed.
Task<Shared<FinishQuestResponse>> OnFinishQuest(Shared<FinishQuestRequest> request);
/// Absent unless the server has granted the claim.
Task<Shared<ClaimQuestMilestoneResponse>> OnClaimDailyQuestProgressReward(Shared<ClaimQuestMilestoneRequest> request);

}  // namespace net::ApiManager
