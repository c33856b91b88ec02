#pragma once

#include <array>
#include <deque>

#include "menu/shared/chat/chat_item_instance.h"

namespace menu {

/// The cells of a chat that are not in use, the longest free first.
class ChatItemPool : public Component {
public:
    DESCRIBED(ChatItemPool);

    Weak<ChatItemInstance> GetChatItem(ChatItemType type, Weak<SceneObject> parent);
    void ReturnChatItem(Weak<ChatItemInstance> cell);

private:
    Weak<SceneObject> chatItemPoolParent;
    Weak<ChatItemInstance> _playerChatItemSource;  ///< For the right side.
    Weak<ChatItemInstance> _otherChatItemSource;
    std::array<std::deque<Weak<ChatItemInstance>>, 2> _free;  ///< By `ChatItemType`.
};

}  // namespace menu
