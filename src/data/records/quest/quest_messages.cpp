/*
 * Gives wire numbers to the player's quest state and to the requests that change it.
 */
#include "data/records/quest/quest_messages.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(QuestData, WIRE(1, ID), WIRE(2, CurrentProgress), WIRE(3, QuestType), WIRE(4, IsClaimed));
DESCRIBE(GetQuestsResponseData, WIRE(1, DailyQuestDatas), WIRE(2, WeeklyQuestDatas), WIRE(3, DailyRewardMilestones),
         WIRE(4, WeeklyRewardMilestones));
// A quest id is unique only among the daily or the weekly quests, so it picks out a quest only
// together with QuestType.
DESCRIBE(FinishQuestRequest, WIRE(1, QuestID), WIRE(2, QuestType), WIRE(3, IsFinishBySkip));
DESCRIBE(FinishQuestResponse, WIRE(1, QuestData));
DESCRIBE(ClaimQuestMilestoneRequest, WIRE(1, MileStoneID), WIRE(2, QuestType));
DESCRIBE(ClaimQuestMilestoneResponse, WIRE(1, RewardMileStoneClaimeds));
DESCRIBE(UpdateQuestProgressRequest, WIRE(1, QuestId), WIRE(2, QuestType), WIRE(3, Amount));

}  // namespace data
