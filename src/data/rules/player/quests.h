#pragma once

#include <vector>

#include "data/records/enums/progression_enums.h"
#include "data/records/quest/quest_config.h"
#include "data/records/quest/quest_messages.h"
#include "data/records/race/race_result.h"

/// Progress and claims of the daily and weekly quests.
namespace data::Rules {

/// Something that the player did.
struct QuestAction {
    QuestKeyType Key{};
    float Amount = 1;
    int TargetType = 0;  ///< Unless 0, only quests with this target count it.
    int TargetId = 0;
};

/// What a finished race counts as, in order.
std::vector<QuestAction> QuestActionsOf(const RaceInfo& race, CampaignModeType mode);

/// A quest of a random group only counts it when the player already holds that quest.
void AdvanceQuests(GetQuestsResponseData& quests, const QuestAction& action);

/// What the claimed ones among these quests add up to, towards the milestones.
int QuestScore(const List<Shared<QuestData>>& quests, QuestType type);

/// The milestones that have been reached and not claimed yet.
List<Shared<MileStoneQuestConfigItem>> DueMilestones(const GetQuestsResponseData& quests, QuestType type);

/// Whether an ad has done what is left of the quest, which the player holds as `held` if they have begun it.
bool IsDoneByAd(const FinishQuestRequest& request, const Shared<QuestData>& held);

/// The requested quest as complete and claimed. Absent when it is not configured.
Shared<QuestData> ClaimedQuest(const FinishQuestRequest& request);

}  // namespace data::Rules
