#pragma once

#include "engine/gui/controls/toggle.h"
#include "menu/chat/open.h"
#include "menu/shared/chat/conversation.h"

namespace menu {

/// One chat of a screen that has several. It sits on its tab, and while that is on it has the conversation. A derived
/// panel says where its messages come from and where the player's go.
class ChatPanelBase : public Component {
public:
    DESCRIBED(ChatPanelBase);

    ChatPanelType Type() const { return chatPanelType; }
    bool IsOn() const { return _toggle->IsOn(); }
    /// Turns the tab on or off at once. It leaves the other tabs alone.
    void SetOn(bool isOn);
    /// Fills the list anew if the tab is on. For a screen that is being shown, or another hub.
    void Refresh();
    /// Sends to the hub, and tells the screen. What cannot go out is left to the player, who is told.
    bool Say(const String& message, MessageType type) const;

protected:
    using Messages = ChatLoopScroll::Messages;

    void WhenCreated() override;

    virtual String HubName() const { return hubName; }
    /// What the hub has so far.
    virtual Messages GetChatItemData() const;
    /// Whether the server of its messages can be reached.
    virtual bool IsConnected() const;
    /// False when it could not go out.
    virtual bool Send(const String& message, MessageType type) const = 0;
    virtual void OnToggleChange(bool isOn);
    /// Any message; the panel takes those of its hub.
    virtual void OnGetNewChat(const String& hub, const Shared<ChatItemData>& message);
    bool IsOwnHub(const String& hub) const;

private:
    Task<> Init();
    /// Unless the list already ends with the same message: the player may be reading further up.
    void OnGetHistory(const String& hub);
    /// No message of somebody who blocks the player or is blocked, and none that cannot be drawn.
    bool IfShowMessage(const ChatItemData& message) const;

    ChatPanelType chatPanelType = ChatPanelType::World;
    String hubName;
    Weak<Toggle> _toggle;
    Weak<Conversation> _conversation;

    List<String> _hiddenSenders;
    Messages _shown;
    int _fillings = 0;
};

}  // namespace menu
