#pragma once

#include "data/records/quest/quest_messages.h"
#include "menu/shared/milestones/mile_stone_reward_item.h"
#include "menu/shared/quests/quest_item.h"

namespace menu {

/// One tab of the quest screen.
struct QuestBoard {
    std::vector<QuestItemData> Quests;
    int Score = 0;  ///< Of the claimed quests.
    std::vector<RewardProgressItemData> Milestones;

    /// Without the player's quests it shows the design alone, with nothing done.
    static QuestBoard Of(QuestType type, const Shared<GetQuestsResponseData>& quests);

    bool HasAnythingToClaim() const;
};

}  // namespace menu
