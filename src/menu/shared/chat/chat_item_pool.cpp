/*
 * Hands out message cells for either side of a chat and takes them back for reuse. A returned cell
 * is switched off and parked under the pool's own parent, and a new one is instantiated when its
 * side has none free.
 */
#include "menu/shared/chat/chat_item_pool.h"

#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"

namespace menu {

DESCRIBE(ChatItemPool, FIELD(chatItemPoolParent), FIELD(_playerChatItemSource), FIELD(_otherChatItemSource));

Weak<ChatItemInstance> ChatItemPool::GetChatItem(ChatItemType type, Weak<SceneObject> parent) {
    auto& free = _free.at(static_cast<std::size_t>(type));
    if (free.empty())
        return Instantiate(type == ChatItemType::Right ? _playerChatItemSource : _otherChatItemSource, parent);

    const auto cell = free.front();
    free.pop_front();
    cell->GetObject()->SetParent(parent, Keep::LocalPose);
    cell->GetObject()->SetActive(true);
    return cell;
}

void ChatItemPool::ReturnChatItem(Weak<ChatItemInstance> cell) {
    cell->GetObject()->SetActive(false);
    cell->GetObject()->SetParent(chatItemPoolParent, Keep::LocalPose);
    // The queue follows from the cell's own type, so each source has to carry the `ChatItemType`
    // it is instantiated for.
    _free.at(static_cast<std::size_t>(cell->Type())).push_back(cell);
}

}  // namespace menu
