#include "data/records/enums/social_enums.h"

#include "engine/core/describe.h"

namespace data {

DESCRIBE_ENUM(LiteNetClientInOutType, SendRequestListChatFromServer, SendNewChatToServer, SendAccountInfoToServer,
              SendNotiFriendRequestToServer, SendCheckPlayerOnlineToServer, SendRequestListPrivateChatFromServer,
              SendNotificatonToServer, SendChangeNickNameToServer, SendChangeRegionToServer, SendChangeAvatarToServer,
              SendChangeBorderToServer, SendRequestListPlayerOnlineFromServer, SendInviteToLobbyRoom,
              SendMarketLiveHistoryToServer, RequestMarketLiveHistoryFromServer, SendShowRoomVisitorToServer,
              RequestServerCurrentTime, SendBuyMarketItemSuccess, SearchForSpecificPlayersOnline,
              ResponseOtherPlayerNotUnlockPVP, InviteClientToLobby);
DESCRIBE_ENUM(LiteNetServerInOutType, SendListChatToClient, SendNewChatToClient, SendNotiFriendRequestToClient,
              SendCheckPlayerOnlineToClient, SendListPrivateChatToClient, SendNotificatonToClient,
              SendChangeNickNameToClient, SendChangeRegionToClient, SendChangeAvatarToClient, SendChangeBorderToClient,
              SendListPlayerOnlineToClient, SendInviteToRoomToClient, SendMarketLiveHistoryToClient,
              SendShowRoomVisitorToClient, SendCurrentTimeToClient, SendBuyMarketItemSuccessToClient,
              SendSpecificPlayersOnline, ResponseOtherPlayerNotUnlockPVP, SendClientLobbyInvitation);
DESCRIBE_ENUM(MessageType, Text, Emote);
DESCRIBE_ENUM(NotificatonType, CancelFriendRequest, AcceptFriendRequest, RejectFriendRequest, RemoveFriend,
              FriendRequest, BlockFriend, UnBlockFriend);
DESCRIBE_ENUM(FriendStatus, None, Pending, Request, Accept, Block, Blocked);

}  // namespace data
