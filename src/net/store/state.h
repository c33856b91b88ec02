#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "data/records/enums/car_enums.h"
#include "engine/core/dictionary.h"
#include "engine/core/global.h"
#include "net/http/api_call.h"

namespace data {
struct AccessoryData;
struct CarData;
struct CollectionData;
struct EventData;
struct GetDailyGiftResponseData;
struct GetFriendResponseData;
struct GetOtherUserDataResponseData;
struct GetPVPLeaderBoardResponse;
struct GetProfileResponseData;
struct GetQuestsResponseData;
struct GetRoutineTriggerAllResponse;
struct GetVersionResponseData;
struct MailData;
struct OpenChestResponseData;
struct OpenMultipleChestRequestData;
struct PVPSeasonInfo;
struct PlayerData;
struct PlayerInfoLeaderboard;
struct ShowRoomData;
struct UserInfo;
}  // namespace data

namespace net::DataManagerStatic {

/// What is worked out from the player's data on first use. Each is null until then.
struct DerivedViews {
    Shared<CarData> _carDataEquip;
    Dictionary<AccessoryType, List<Shared<AccessoryData>>> _accessoryDataOwnedByType;
    Dictionary<AccessoryType, List<Shared<AccessoryData>>> _accessoryDataNewByType;
    Dictionary<int, List<Shared<AccessoryData>>> _accessoryDataByCarId;
    Dictionary<int, List<Shared<AccessoryData>>> _accessoryDatasNewByCar;
};

/// The chests of one win that are yet to be opened, and the id of the call that opens them.
struct OwedChests {
    std::string CallId;
    Shared<OpenMultipleChestRequestData> Win;
    bool IsAwaited = false;  ///< The claim that may bring them has been made in this run.
    bool IsOpening = false;  ///< Somebody is asking for them, and gets what they hold.
    bool MayBeOpen = false;  ///< The server was asked for them in this run, and no reply has come.
};

/// A chest whose screen has closed before its contents were known.
struct UnseenChest {
    String ChestId;
    ApiCall<Shared<data::OpenChestResponseData>> Opening;
};

/// What the store holds until another account is loaded. A reply is kept as it came, also when it is a refusal.
struct AccountState {
    Shared<data::PlayerData> _playerData;
    DerivedViews Views;
    Shared<GetProfileResponseData> profileResponseData;
    Shared<data::GetOtherUserDataResponseData> GetOtherUserDataResponseData;
    Shared<CollectionData> _collectionData;
    bool IsCollectionFromServer = false;  ///< Otherwise it may lack what the server has.
    bool IsIncomplete = false;            ///< See `NoteIncomplete`.
    Shared<data::ShowRoomData> ShowRoomData;
    List<Shared<MailData>> _mailDatas;
    Shared<GetRoutineTriggerAllResponse> RoutineTriggerData;
    Shared<GetPVPLeaderBoardResponse> _pvpLeaderBoardData;
    Shared<GetQuestsResponseData> _getQuestsResponseData;
    int QuestDay = 0;                             ///< The day for which the quests above were dealt.
    int QuestActions = 0;                         ///< What has been counted for quests.
    Task<bool> QuestRenewal;                      ///< The last one, which may still be under way.
    std::optional<std::vector<OwedChests>> Owed;  ///< Read from the device on first use.
    std::vector<UnseenChest> Unseen;
    /// Of the garage's tutorial: those that the server has paid, and the device is yet to pay when the player claims
    /// it.
    std::set<int> UnpaidSections;

    ApiReply<Shared<GetQuestsResponseData>> _getQuestsResponse;
    ApiReply<Shared<Bytes>> getAccountsResponseData;
    ApiReply<Shared<GetVersionResponseData>> getVersionResponseData;
    ApiReply<Shared<data::OpenChestResponseData>> OpenChestResponseData;
    ApiReply<Shared<data::GetDailyGiftResponseData>> GetDailyGiftResponseData;
    int GiftDay = 0;                              ///< The day of that reply.
    List<Shared<data::EventData>> GrantedEvents;  ///< Null until the server has been asked.
    int EventDay = 0;                             ///< When it was.
    ApiReply<Shared<data::GetFriendResponseData>> GetFriendResponseData;
    List<Shared<PlayerInfoLeaderboard>> _friendRequestMainMenu;  ///< As the PvP screen last saw them.
};

/// Tells which answers are older than what is known already.
struct FriendListVersions {
    int Changes = 0;     ///< That the player has made.
    int Fetches = 0;     ///< That have begun.
    int TakenFetch = 0;  ///< The one that brought the present list.
    int CatchUps = 0;    ///< Only the latest keeps asking.
};

/// What it holds for the whole run.
struct RunState {
    bool isUpdateTimeLogin = true;  ///< The next account load is the login.
    bool LoggedIn = false;          ///< This run's login has been counted.
    List<Shared<UserInfo>> _userInfos = List<Shared<UserInfo>>::New();

    Shared<PVPSeasonInfo> _pvpSeasonInfo;
    DateTime SeasonEnd;    ///< That of `_pvpSeasonInfo`, which has it as a text.
    int RankSeasonId = 0;  ///< The season that the player's score counts for; 0 until one has been fetched.
    /// When this run's start asked the server for the player, by `Engine::SleeplessClock`.
    std::optional<double> PlayerAskedAt;
    int StartGameRankId = 0;  ///< The player's rank when the last PvP race began.

    List<Shared<RewardItem>> RaceRewards;  ///< Of the last race.

    FriendListVersions FriendList;
    bool _isLoadFirstData = true;
};

inline AccountState& Account() {
    return Global<AccountState>();
}

inline RunState& ThisRun() {
    return Global<RunState>();
}

}  // namespace net::DataManagerStatic
