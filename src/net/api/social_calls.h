#pragma once

#include "data/records/account/account.h"
#include "data/records/cars/car_messages.h"
#include "data/records/player/profile.h"
#include "data/records/rank/leaderboard.h"
#include "data/records/social/friends.h"
#include "net/http/api_call.h"

/// Friends, other players and chat. Only the friend list can be had offline.
namespace net::ApiManager {

ApiCall<Shared<GetFriendResponseData>> GetFriend();
ApiCall<Shared<UpdateFriendStateResponseData>> UpdateFriendState(Shared<UpdateFriendStateRequestData> request);
ApiCall<List<Shared<PlayerInfoLeaderboard>>> SearchAccount(String inputSearch);
/// A `PlayerData`.
BytesCall GetPlayerDataByAccountId(Shared<GetPlayerDataRequestDatas> request);
/// A `GetOtherProfileResponseData`.
BytesCall GetOtherProfile(Shared<GetOtherProfileRequestData> request);
/// A `GetCarDatasResponse`.
BytesCall GetCarDataOtherPlayer(Shared<GetCarDatasRequest> request);
/// Tells the server, for the quests' sake, that the player has sent a message.
ApiCall<> SendMessageChatLayer();

}  // namespace net::ApiManager
