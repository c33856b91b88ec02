#pragma once

#include "data/records/account/version.h"
#include "data/records/chests/chest_messages.h"
#include "data/records/event/event_messages.h"
#include "data/records/player/player_data.h"
#include "data/records/player/profile.h"
#include "data/records/quest/collection.h"
#include "data/records/quest/daily_gift.h"
#include "data/records/quest/quest_messages.h"
#include "data/records/quest/routine_trigger.h"
#include "data/records/rank/leaderboard.h"
#include "data/records/social/friends.h"
#include "data/records/social/mail.h"
#include "net/layer.h"

/// The device's copy of the player's state and of the last replies, from which the offline twins answer. It belongs to
/// the present account: another account has other files and other copies. Main thread only; nothing here throws.
namespace net::LocalDatabaseManager {

/// Each is absent until it is loaded or saved.
struct CachedRecords {
    /// The very record that the store holds, so that a twin changes the live state.
    Shared<PlayerData> GetAccountResponseData;
    Shared<data::GetVersionResponseData> GetVersionResponseData;
    List<Shared<MailData>> GetMailResponseData;
    Shared<data::GetFriendResponseData> GetFriendResponseData;
    Shared<data::GetProfileResponseData> GetProfileResponseData;
    Shared<data::GetDailyGiftResponseData> GetDailyGiftResponseData;
    Shared<data::GetChestResponseData> GetChestResponseData;
    Shared<GetLeaderBoardDataResponse> GetLeaderboardResponseData;
    Shared<GetLeaderBoardDataResponse> GetOldLeaderboardResponseData;
    Shared<data::GetQuestsResponseData> GetQuestsResponseData;
    Shared<data::GetEventsResponseData> GetEventsResponseData;  ///< In memory only.
};

CachedRecords& Cached();

// A load reads the file into the cached copy, which stays as it is when the file is missing or unreadable.
void LoadVersionData();
void LoadMailData();
void LoadFriendData();
void LoadProfileData();
void LoadDailyGiftData();
void LoadBattleChestData();
void LoadLeaderBoardData();
void LoadOldLeaderBoardData();
void LoadQuestData();

// A save makes the record the cached copy. These write it in the next frame, or at a pause or the quit before that.
void SaveVersionData(const Shared<GetVersionResponseData>& record);
void SaveMailData(const List<Shared<MailData>>& record);
void SaveFriendData(const Shared<GetFriendResponseData>& record);
void SaveProfileData(const Shared<GetProfileResponseData>& record);
void SaveDailyGiftData(const Shared<GetDailyGiftResponseData>& record);
void SaveRoutineTriggerResponseData(const Shared<GetRoutineTriggerAllResponse>& record);

// These write at once.
void SaveBattleChestData(const Shared<GetChestResponseData>& record);
void SaveLeaderBoardData(const Shared<GetLeaderBoardDataResponse>& record);
void SaveNewLeaderboardDataResponse(const Shared<GetLeaderBoardDataResponse>& record);
void SaveQuestData(const Shared<GetQuestsResponseData>& record);
void SaveCollectionData(const Shared<CollectionData>& record);

// The chests that the player has won and not opened yet, one record for each win. They have no cached copy.
List<Shared<OpenMultipleChestRequestData>> LoadOwedChests();
void SaveOwedChests(const List<Shared<OpenMultipleChestRequestData>>& wins);

/// The previous leaderboard, read again from its file.
Shared<GetLeaderBoardDataResponse> GetOldGetLeaderBoardDataResponse();

}  // namespace net::LocalDatabaseManager
