#pragma once

#include "data/records/record.h"

namespace data {

/// The player's state of one quest.
struct QuestData {
    DESCRIBED(QuestData);

    int ID{};
    float CurrentProgress{};
    int QuestType{};  ///< A `QuestType`, as in the requests.
    bool IsClaimed{};
};

/// The player's quests.
struct GetQuestsResponseData {
    DESCRIBED(GetQuestsResponseData);

    List<Shared<QuestData>> DailyQuestDatas{};
    List<Shared<QuestData>> WeeklyQuestDatas{};
    List<int> DailyRewardMilestones{};  ///< Ids of the claimed ones.
    List<int> WeeklyRewardMilestones{};
};

/// Claims a finished quest.
struct FinishQuestRequest {
    DESCRIBED(FinishQuestRequest);

    int QuestID{};
    int QuestType{};
    bool IsFinishBySkip{};
};

/// The claimed quest's new state.
struct FinishQuestResponse {
    DESCRIBED(FinishQuestResponse);

    Shared<data::QuestData> QuestData{};
};

/// Claims a milestone.
struct ClaimQuestMilestoneRequest {
    DESCRIBED(ClaimQuestMilestoneRequest);

    int MileStoneID{};
    int QuestType{};
};

/// The ids of that kind's claimed milestones.
struct ClaimQuestMilestoneResponse {
    DESCRIBED(ClaimQuestMilestoneResponse);

    List<int> RewardMileStoneClaimeds{};
};

/// Adds progress to a quest.
struct UpdateQuestProgressRequest {
    DESCRIBED(UpdateQuestProgressRequest);

    int QuestId{};
    int QuestType{};
    int Amount{};
};

}  // namespace data
