#pragma once

#include <cstdint>

#include "engine/core/described.h"

namespace data {

/// The message code of a packet from a client to the social server.
enum class LiteNetClientInOutType : std::int16_t {
    SendRequestListChatFromServer = 1,
    SendNewChatToServer = 2,
    SendAccountInfoToServer = 3,
    SendNotiFriendRequestToServer = 4,
    SendCheckPlayerOnlineToServer = 5,
    SendRequestListPrivateChatFromServer = 6,
    SendNotificatonToServer = 7,
    SendChangeNickNameToServer = 8,
    SendChangeRegionToServer = 9,
    SendChangeAvatarToServer = 10,
    SendChangeBorderToServer = 11,
    SendRequestListPlayerOnlineFromServer = 12,
    SendInviteToLobbyRoom = 13,
    SendMarketLiveHistoryToServer = 14,
    RequestMarketLiveHistoryFromServer = 15,
    SendShowRoomVisitorToServer = 16,
    RequestServerCurrentTime = 17,
    SendBuyMarketItemSuccess = 18,
    SearchForSpecificPlayersOnline = 19,
    ResponseOtherPlayerNotUnlockPVP = 20,
    InviteClientToLobby = 21,
};
DESCRIBED_ENUM(LiteNetClientInOutType);

/// The message code of a packet from the social server. The numbers are unrelated to the client's.
enum class LiteNetServerInOutType : std::int16_t {
    SendListChatToClient = 1,
    SendNewChatToClient = 2,
    SendNotiFriendRequestToClient = 3,
    SendCheckPlayerOnlineToClient = 4,
    SendListPrivateChatToClient = 5,
    SendNotificatonToClient = 7,
    SendChangeNickNameToClient = 8,
    SendChangeRegionToClient = 9,
    SendChangeAvatarToClient = 10,
    SendChangeBorderToClient = 11,
    SendListPlayerOnlineToClient = 12,
    SendInviteToRoomToClient = 13,
    SendMarketLiveHistoryToClient = 14,
    SendShowRoomVisitorToClient = 15,
    SendCurrentTimeToClient = 16,
    SendBuyMarketItemSuccessToClient = 17,
    SendSpecificPlayersOnline = 18,
    ResponseOtherPlayerNotUnlockPVP = 19,
    SendClientLobbyInvitation = 20,
};
DESCRIBED_ENUM(LiteNetServerInOutType);

/// The kind of a chat message.
enum class MessageType : std::int32_t { Text = 1, Emote = 2 };
DESCRIBED_ENUM(MessageType);

/// The kind of a friend notification.
enum class NotificatonType : std::int32_t {
    CancelFriendRequest = 1,
    AcceptFriendRequest = 2,
    RejectFriendRequest = 3,
    RemoveFriend = 4,
    FriendRequest = 5,
    BlockFriend = 6,
    UnBlockFriend = 7,
};
DESCRIBED_ENUM(NotificatonType);

/// The relation between the player and another.
enum class FriendStatus : std::int32_t { None = 0, Pending = 1, Request = 2, Accept = 3, Block = 4, Blocked = 5 };
DESCRIBED_ENUM(FriendStatus);

}  // namespace data
