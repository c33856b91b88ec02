#pragma once

#include "data/records/enums/return_code.h"
#include "data/records/enums/social_enums.h"
#include "data/records/rank/leaderboard.h"
#include "data/records/social/friends.h"
#include "net/http/api_call.h"

namespace net::DataManagerStatic {

// Every relation of the player. The list is fetched once and then edited in place.

using Players = List<Shared<PlayerInfoLeaderboard>>;

// Null when no list has come.
Task<Players> GetFriends(FriendStatus friendStatus);
Task<List<String>> GetFriendIDs(FriendStatus friendStatus);
/// Those who block the player or are blocked.
Task<List<String>> GetBarredIDs();
/// Fetches again when the list came from the device and there is a network now. Never fails.
Task<FriendStatus> GetFriendStatus(String friendId);
/// What the player changes meanwhile is newer than the answer, which is then asked for again. Without an answer from
/// the server, its last list stays.
ApiCall<Shared<GetFriendResponseData>> ReloadGetFriendResponseData();
/// The same after a time without notices, and tells the screens what these would have told.
Task<> CatchUpWithFriends();
void SetFriendResponseDataOverride(Shared<GetFriendResponseData> friends);

/// Changes a relation behind the loading blocker. `InternalServerError` when nobody answered.
Task<ReturnCode> UpdateFriendState(Shared<UpdateFriendStateRequestData> request);
/// Merges the reply to such a change, and tells each player that it concerns.
void UpdateListFriend(const UpdateFriendStateResponseData& changes, const UpdateFriendStateRequestData& request);
// These replace or add the player's entry, if the list has been fetched.
void UpdateSingleFriendStatus(const String& friendId, FriendStatus statusToUpdate);
void UpdateSingleFriendStatus(const Shared<PlayerInfoLeaderboard>& friendInfos, FriendStatus statusToUpdate);
/// Has the social server tell the other player of the new relation. Some servers see it for themselves.
void OnSendNotification(FriendStatus friendStatus, const String& friendId);
/// For a notice from the social server: fetches the list again and tells the screens.
Task<> OnGetNotification(NotificatonType type, String accountRequestId);

/// The requests that have come or gone since the PvP screen was last closed. Null on the run's first call.
Task<Players> GetFriendRequestMainMenu();
Task<> SetFriendRequestMainMenuWhenDestroy();

ApiCall<Players> SearchAccount(String inputSearch);
/// Counts a chat message for the quests.
ApiCall<> SendMessageChatLayer();

}  // namespace net::DataManagerStatic
