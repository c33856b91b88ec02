#pragma once

#include <map>

#include "menu/progression/quests/quest_board.h"
#include "menu/progression/quests/quest_reward_progress.h"
#include "menu/progression/quests/quest_scroll_rect.h"
#include "ui/layers/layer_base.h"
#include "ui/toggles/tab_groups.h"

namespace menu {

/// The daily and the weekly quests. Claimed ones add to a score, and the score reaches milestones with rewards.
class NewDailyQuestLayer : public LayerBase {
public:
    DESCRIBED(NewDailyQuestLayer);

    /// Begins with the daily quests.
    void InitLayer();

private:
    void WhenCreated() override;
    void WhenDestroyed() override;
    void ShowLayer() override;
    void HideLayer() override;

    enum class Bar { Grows, Jumps };

    /// Asks the store for the quests, and shows the tab.
    Task<> InitDailyQuestData(bool hasResetScroll, Bar bar);
    void LoadDataByType(bool hasResetScroll, Bar bar);
    void ChangeQuestType(QuestType type);
    void CooldownQuestReset();
    /// Claims all that have been reached.
    Task<> OnClaimRewardButtonClick(Action<bool> onClaim);
    void OnQuestUpdated() { InitDailyQuestData(true, Bar::Jumps); }
    void OnCloseButtonClick();

    Weak<QuestScrollRect> _listQuestScroll;
    Weak<Text> _cooldownResetQuest;
    Weak<NewQuestRewardProgress> _newQuestRewardProgress;
    Weak<ToggleEffectorGroup> _toggleEffectorGroup;
    Weak<CanvasGroup> _questParent;
    Weak<NotificationNode> dailyNotificationNode;
    Weak<NotificationNode> weeklyNotificationNode;

    std::map<QuestType, QuestBoard> _boards;
    QuestType _currentQuestType = QuestType::DailyQuest;
};

/// A tab of that screen.
class MissionTypeToggle_Extend : public Component {
public:
    DESCRIBED(MissionTypeToggle_Extend);

    void OnValueChanged(bool isOn);

private:
    data::QuestType QuestType{};
};

}  // namespace menu
