/*
 * Keeps the mark for unread room chat, both as a flag in PvPScreens and as the state of the red
 * dot, with Show setting the two together. A received message has to pass the checks in
 * WhenReceived to set it; opening the chat or enabling this component clears it.
 */
#include "data/records/social/chat.h"
#include "engine/core/describe.h"
#include "engine/tasks/task.h"
#include "engine/text/strings.h"
#include "menu/pvp/events.h"
#include "menu/shared/players/blocking.h"
#include "menu/shared/red_dots/notification_node.h"
#include "net/store/player.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/multiplayer/pvp_screens.h"

namespace menu {

/// Lights a red dot while there is something in the room's chat that the player has not looked at.
class LobbyRoomLayerNotification : public Component {
public:
    DESCRIBED(LobbyRoomLayerNotification);

private:
    void WhenCreated() override {
        MultiplayEventManager::OnReceivedLobbyMessage += Bind(this, &LobbyRoomLayerNotification::WhenReceived);
        MultiplayEventManager::OpenLobbyChatLayer += Bind(this, [this] { Show(false); });
    }
    void WhenEnabled() override { Show(false); }

    Task<> WhenReceived(String hubName, Shared<ChatItemData> message) {
        const auto own = DataManagerStatic::AccountID();
        // Without an own account id the player's own messages could not be told apart, so nothing
        // is lit. These checks come before the lookup, which has to be awaited.
        if (own.IsNullOrEmpty() || !message || message->AccountId == own) co_return;
        // The component may be destroyed during the wait, so IsAlive is asked after it and before
        // the node is touched.
        if (co_await FriendHelper::IsBlockedOrBlockingAsync(message->AccountId) || !IsAlive()) co_return;
        // The room is also checked after the wait, as the player may have left it meanwhile.
        if (Strings::Contains(hubName, "Room") && MultiplayData::CurrentLobbyRoomData()) Show(true);
    }

    void Show(bool hasChat) {
        PvPScreens::SetHasChatInRoom(hasChat);
        chatNotificationNode->SetState(hasChat);
    }

    Weak<NotificationNode> chatNotificationNode;
};

DESCRIBE(LobbyRoomLayerNotification, FIELD(chatNotificationNode));

}  // namespace menu
