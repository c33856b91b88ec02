#pragma once

#include "engine/core/handler.h"
#include "engine/core/string.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

Task<> ShowFriendLayer(Action<> onDone = {});
Task<> ShowPopupFriendBlockList(Action<> onDone = {});

struct FriendChatPopupData {
    String FriendAccountId{};
};

/// The private chat, on the conversation with that friend.
Task<> ShowPopupFriendChat(FriendChatPopupData popupData, Action<> onDone = {});

Task<> ShowMailBoxLayer(Action<> onDone = {});

/// Chooses the four emotes of the quick chat.
Task<> ShowPopupEmoteConfigure(Action<> onDone = {});

}  // namespace menu
