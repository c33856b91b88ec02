#include "menu/progression/quests/quest_scroll_rect.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"
#include "menu/shared/events/tutorial_controls.h"

namespace menu {

DESCRIBE(QuestScrollRect, FIELD(_scrollRect), FIELD(_questItem), FIELD(_iconSlideRewardTrans));

void QuestScrollRect::WhenCreated() {
    EventManager::GetQuestItemTutorial.Set(Bind(this, [this] { return _questItemTutorial; }));
}

void QuestScrollRect::WhenDestroyed() {
    EventManager::GetQuestItemTutorial.Clear();
}

void QuestScrollRect::LoadQuestData(const std::vector<QuestItemData>& quests, bool hasResetScroll) {
    const auto content = _scrollRect->Content();
    if (hasResetScroll) content->SetAnchoredY(0);

    // A claim moves its entry, so that the order on the screen may not be the one in which they were made.
    for (const auto& entry : _listQuestItem) entry->FinishCollapse();
    std::ranges::sort(_listQuestItem, {}, [](const auto& entry) { return entry->GetObject()->SiblingIndex(); });
    while (_listQuestItem.size() < quests.size()) {
        _listQuestItem.push_back(Instantiate(_questItem, content));
        _listQuestItem.back()->SetPointsDestination(_iconSlideRewardTrans);
    }
    for (std::size_t index = 0; index < _listQuestItem.size(); ++index) {
        const bool isUsed = index < quests.size();
        _listQuestItem[index]->GetObject()->SetActive(isUsed);
        if (isUsed) _listQuestItem[index]->UpdateContent(quests[index]);
    }
    _questItemTutorial = quests.empty() ? Weak<QuestItem>() : _listQuestItem.front();
}

}  // namespace menu
