#pragma once

#include "data/records/account/version.h"
#include "data/records/quest/quest_messages.h"
#include "data/records/social/friends.h"
#include "net/http/api_call.h"

/// The offline twins that answer a fetch from what the device has stored.
namespace net::LocalDatabaseManager {

/// Makes a new account when the device has none.
ApiReply<Shared<Bytes>> GetLocalAccount();

/// Holds only the records that are cached already.
ApiReply<Shared<Bytes>> GetOtherPlayerData();

/// `NotFound` when none are stored.
ApiReply<Shared<GetQuestsResponseData>> GetQuestLocalData();

// These succeed without data when nothing is stored.

ApiReply<Shared<GetVersionResponseData>> GetVersion(const Shared<GetVersionRequestData>& /*request*/);
ApiReply<Shared<GetFriendResponseData>> GetFriend();
ApiReply<Shared<Bytes>> GetProfile();
ApiReply<Shared<Bytes>> GetMailData();
ApiReply<Shared<Bytes>> GetLeaderBoardLocalData();
ApiReply<Shared<Bytes>> GetCollectionData();
ApiReply<Shared<Bytes>> GetRoutineTriggerResponseData();

}  // namespace net::LocalDatabaseManager
