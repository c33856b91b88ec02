#pragma once

#include "menu/friends/players/friend_face.h"
#include "menu/shared/chat/chat_panel_base.h"
#include "menu/shared/red_dots/notification_node.h"

namespace menu {

/// The tab of one friend in the private chat, with a red dot for what the player has not read.
class FriendChatPanel : public ChatPanelBase {
public:
    DESCRIBED(FriendChatPanel);

    void ShowFriend(const String& friendId);
    /// Leaves the friend and their dot to another tab.
    void LetGo();
    void ShowNews();
    const String& FriendId() const { return _friendId; }
    /// In place of the tab that was on.
    void Select();

private:
    String HubName() const override;
    Messages GetChatItemData() const override;
    bool Send(const String& message, MessageType type) const override;
    void OnToggleChange(bool isOn) override;

    Task<> UpdateAvatarRegionFlagOfFriend();

    Weak<FriendFace> _face;
    Weak<NotificationNode> privateChatNotificationNode;
    String _friendId;
};

}  // namespace menu
