/*
 * Gives each chat panel its own way to send, and the country's and the room's their own events and
 * sources. The world's and the country's hand messages to `EventManager`, while the room's goes
 * through the multiplayer events and also keeps a mark for unread messages. That mark lives both
 * in `PvPScreens` and on the tab's node, and `ShowNews` writes the two together.
 */
#include "menu/chat/chat_panels.h"

#include "data/packets/social_packets.h"
#include "engine/core/describe.h"
#include "menu/shared/players/blocking.h"
#include "net/store/player.h"
#include "services/events/chat_events.h"
#include "services/events/player_events.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/multiplayer/pvp_screens.h"
#include "ui/layers/layer_manager.h"

namespace menu {

DESCRIBE(ChatGlobalPanel);
DESCRIBE(ChatCountryPanel);
DESCRIBE(ChatRoomPanel, FIELD(chatNotificationNode));

bool ChatGlobalPanel::Send(const String& message, MessageType type) const {
    return EventManager::SendGlobalMessage.CallIfSet(message, type);
}

void ChatCountryPanel::WhenCreated() {
    ChatPanelBase::WhenCreated();
    EventManager::OnRegionChange += Bind(this, &ChatCountryPanel::Refresh);
}

String ChatCountryPanel::HubName() const {
    return SocialPackets::CountryHub(DataManagerStatic::PlayerRegionId());
}

bool ChatCountryPanel::Send(const String& message, MessageType type) const {
    return EventManager::SendCountryMessage.CallIfSet(message, type);
}

void ChatRoomPanel::WhenCreated() {
    ChatPanelBase::WhenCreated();
    MultiplayEventManager::OnReceivedLobbyMessage += Bind(this, &ChatRoomPanel::OnGetNewChat);
    MultiplayEventManager::SendServer_QuitLobbyRoom += Bind(this, &ChatRoomPanel::ClearChatData);
    MultiplayEventManager::SendServer_JoinLobbyRoom += Bind(this, &ChatRoomPanel::ClearChatData);
    MultiplayEventManager::OnEnterLobbyRoom += Bind(this, &ChatRoomPanel::ClearChatData);
}

void ChatRoomPanel::WhenEnabled() {
    // Takes the mark back from `PvPScreens`, so news noted there before this panel was enabled
    // still shows.
    ShowNews(PvPScreens::HasChatInRoom());
}

ChatRoomPanel::Messages ChatRoomPanel::GetChatItemData() const {
    // Null while there is no current lobby room, even if messages are still stored.
    return MultiplayData::CurrentLobbyRoomData() ? MultiplayData::GetRoomChatData() : nullptr;
}

bool ChatRoomPanel::Send(const String& message, MessageType type) const {
    MultiplayEventManager::SendLobbyMessage(message, type);
    // `IsConnected` is constantly true for this panel, so the result says nothing about delivery.
    return IsConnected();
}

void ChatRoomPanel::OnToggleChange(bool isOn) {
    ChatPanelBase::OnToggleChange(isOn);
    if (isOn) ShowNews(false);
}

void ChatRoomPanel::OnGetNewChat(const String& hub, const Shared<ChatItemData>& message) {
    ChatPanelBase::OnGetNewChat(hub, message);
    // The base gets every message first; a null one or one from another hub just leaves the mark
    // alone.
    if (message && IsOwnHub(hub)) MarkNews(message);
}

Task<> ChatRoomPanel::MarkNews(Shared<ChatItemData> message) {
    // The block lookup can outlast the panel, so `IsAlive` is asked after the wait and before
    // members are touched.
    if (co_await FriendHelper::IsBlockedOrBlockingAsync(message->AccountId) || !IsAlive()) co_return;
    const bool isChatOnTop = LayerManager::Instance()->GetLastStackLayerType().Contains(LayerType::ChatLayer);
    // With the chat on top and this tab on, the mark is cleared; if either is missing, it is set.
    ShowNews(!isChatOnTop || !IsOn());
}

void ChatRoomPanel::ClearChatData() {
    MultiplayData::ClearRoomChatData();
    Refresh();
}

void ChatRoomPanel::ShowNews(bool hasNews) {
    PvPScreens::SetHasChatInRoom(hasNews);
    chatNotificationNode->SetState(hasNews);
}

}  // namespace menu
