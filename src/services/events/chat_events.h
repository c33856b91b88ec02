#pragma once

#include "data/records/enums/social_enums.h"
#include "services/events/slots.h"

namespace data {
struct ChatAccountData;
struct ChatItemData;
}  // namespace data

/// Chats and notices from the social server.
namespace services::EventManager {

inline constexpr Provider<List<Shared<ChatItemData>>(String)> GetChatItemDatas;
// False when the message could not go out.
inline constexpr Provider<bool(String, MessageType)> SendGlobalMessage;
inline constexpr Provider<bool(String, String, MessageType)> SendPrivateMessage;
inline constexpr Provider<bool(String, MessageType)> SendCountryMessage;

inline constexpr Multicast<String, Shared<ChatItemData>> OnReceivedMessage;
/// The messages of a hub so far have come, perhaps again.
inline constexpr Multicast<String> OnReceivedChatHistory;
inline constexpr Multicast<NotificatonType, String> OnGetNotificaton;
inline constexpr Provider<void(NotificatonType, String)> SendNotificaton;
inline constexpr Provider<void(String)> SendShowRoomVisitorRequest;
inline constexpr Multicast<NotificatonType, String> OnNotificatonFriendQuestMainMenu;
inline constexpr Provider<void(int, List<String>, String)> SendInviteToLobbyRoomToServer;
inline constexpr Provider<void(int)> SendRequestListPlayerOnlineFromServer;
inline constexpr Provider<void(String)> SendRequestSpecificPlayersOnlineFromServer;
inline constexpr Provider<void(String, Shared<ChatAccountData>)> OnReceivedInviteToLobbyRoom;
inline constexpr Provider<void(List<Shared<ChatAccountData>>)> OnReceivedListPlayerOnline;

}  // namespace services::EventManager
