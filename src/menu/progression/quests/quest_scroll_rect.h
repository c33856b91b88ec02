#pragma once

#include "engine/gui/controls/scroll_view.h"
#include "menu/shared/quests/quest_item.h"

namespace menu {

/// The quests of one tab.
class QuestScrollRect : public Component {
public:
    DESCRIBED(QuestScrollRect);

    void LoadQuestData(const std::vector<QuestItemData>& quests, bool hasResetScroll);

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    Weak<ScrollView> _scrollRect;
    Weak<QuestItem> _questItem;                 ///< The template of an entry.
    Weak<RectTransform> _iconSlideRewardTrans;  ///< The score, where claimed points fly.

    std::vector<Weak<QuestItem>> _listQuestItem;
    Weak<QuestItem> _questItemTutorial;
};

}  // namespace menu
