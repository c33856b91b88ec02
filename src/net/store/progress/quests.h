#pragma once

#include "data/records/enums/progression_enums.h"
#include "data/records/enums/return_code.h"
#include "data/records/quest/quest_config.h"
#include "data/records/quest/quest_messages.h"
#include "data/records/race/race_result.h"
#include "data/rules/player/quests.h"
#include "net/http/api_call.h"

namespace net::DataManagerStatic {

// The device counts progress by itself so that the screens need not ask; the server keeps its own count.

/// `UpdateQuestResponseData({QuestKeyType::UpgradeCar})`. Progress before the quests have been loaded is dropped.
void UpdateQuestResponseData(const Rules::QuestAction& action);
/// Fetches the quests again first, while those held did not come from the server.
Task<> UpdateQuestData(Rules::QuestAction action);
/// Reports the finish, the win and the items of an accepted race.
void UpdateQuestBattle(const Shared<RaceInfo>& raceInfo, CampaignModeType mode);

/// By the server's clock, which also the countdown to the next quests goes by.
int Today();
/// Whether the server has dealt new ones since, which it does at midnight.
bool HaveQuestsEnded();
/// Fetches those. True when they have come; their progress is then up to date.
Task<bool> RenewQuests();
/// For an action that the server has heard of just now, and the device counted on that day: fetches the quests that
/// have been dealt since, because the server has counted it for those.
Task<> RenewQuestsAfter(int day);
/// Fetched once a day. Absent after a failure.
Task<Shared<GetQuestsResponseData>> GetQuestData();
/// Takes the quests that came with the start-up data, and counts the login.
void SetGetQuestsResponseOverride(Shared<GetQuestsResponseData> quests, ReturnCode returnCode);
Shared<QuestData> GetQuestDataByType(const List<Shared<QuestData>>& listQuestData, int questId);

// True when the claim was granted. The caller applies the rewards.
Task<bool> OnFinishQuest(Shared<FinishQuestRequest> request);
Task<bool> OnClaimQuestMilestoneReward(Shared<ClaimQuestMilestoneRequest> request);

/// For developers.
ApiCall<> FinishAllQuest(int type);

}  // namespace net::DataManagerStatic
