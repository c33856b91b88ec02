#pragma once

#include "menu/shared/chat/chat_panel_base.h"
#include "menu/shared/red_dots/notification_node.h"

namespace menu {

/// The chat of all players.
class ChatGlobalPanel : public ChatPanelBase {
public:
    DESCRIBED(ChatGlobalPanel);

private:
    bool Send(const String& message, MessageType type) const override;
};

/// The chat of the player's region.
class ChatCountryPanel : public ChatPanelBase {
public:
    DESCRIBED(ChatCountryPanel);

private:
    void WhenCreated() override;
    String HubName() const override;
    bool Send(const String& message, MessageType type) const override;
};

/// The chat of the lobby room that the player is in.
class ChatRoomPanel : public ChatPanelBase {
public:
    DESCRIBED(ChatRoomPanel);

private:
    void WhenCreated() override;
    void WhenEnabled() override;

    Messages GetChatItemData() const override;
    bool IsConnected() const override { return true; }  // Whoever loses this link leaves the room.
    bool Send(const String& message, MessageType type) const override;
    void OnToggleChange(bool isOn) override;
    void OnGetNewChat(const String& hub, const Shared<ChatItemData>& message) override;
    /// Marks the tab, unless the player reads the message right now or has nothing to do with its sender.
    Task<> MarkNews(Shared<ChatItemData> message);
    void ClearChatData();
    void ShowNews(bool hasNews);

    Weak<NotificationNode> chatNotificationNode;  ///< On the tab.
};

}  // namespace menu
