#pragma once

#include "data/records/quest/quest_config.h"
#include "data/records/quest/quest_messages.h"
#include "menu/shared/milestones/mile_stone_reward_item.h"

namespace menu {

/// How far a quest has got. A list shows them in this order.
enum class QuestState { CanClaim, None, Claimed };
DESCRIBED_ENUM(QuestState);

/// What an entry of the list shows.
struct QuestItemData {
    int ID = 0;
    QuestKeyType KeyType{};
    int Progress = 0;  ///< At most the target.
    int Target = 0;
    std::string QuestName;
    int RewardValue = 0;  ///< What it adds to the score.
    data::QuestType QuestType{};
    menu::QuestState QuestState = QuestState::None;
    bool IsCanSkip = false;                                   ///< An ad finishes it.
    Shared<data::QuestUnlockCondition> QuestUnlockCondition;  ///< Absent for none.
};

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
