#pragma once

#include "data/records/enums/profile_enums.h"
#include "data/records/record.h"

namespace data {

struct PlayerInfoLeaderboard;
struct ShowRoomCharacterData;
struct ShowRoomData;
struct ShowRoomInfoData;
struct ShowRoomSlot;

/// Asks for the player's own showroom or another's.
struct GetShowRoomDataRequest {
    DESCRIBED(GetShowRoomDataRequest);

    String AccountID{};
};

/// A whole showroom.
struct GetShowRoomDataReponse {
    DESCRIBED(GetShowRoomDataReponse);

    Shared<data::ShowRoomData> ShowRoomData{};
};

/// The showroom after an upgrade.
struct UpgradeShowRoomLevelResponse {
    DESCRIBED(UpgradeShowRoomLevelResponse);

    Shared<data::ShowRoomData> ShowRoomData{};
};

/// Starts slots earning.
struct ActiveShowRoomSlotRequest {
    DESCRIBED(ActiveShowRoomSlotRequest);

    List<int> ActiveSlotIds{};
};

/// All slots after an activation.
struct ActiveShowRoomSlotResponse {
    DESCRIBED(ActiveShowRoomSlotResponse);

    List<Shared<ShowRoomSlot>> ShowRoomSlots{};
};

/// Takes the cars off slots.
struct CancelShowRoomSlotRequest {
    DESCRIBED(CancelShowRoomSlotRequest);

    List<int> CancelSlotIds{};
};

/// All slots after cars were taken off.
struct CancelShowRoomSlotResponse {
    DESCRIBED(CancelShowRoomSlotResponse);

    List<Shared<ShowRoomSlot>> ShowRoomSlots{};
};

/// Buys a slot.
struct UnlockSlotRequest {
    DESCRIBED(UnlockSlotRequest);

    int SlotID{};
};

/// All slots after a purchase.
struct UnlockSlotReponse {
    DESCRIBED(UnlockSlotReponse);

    List<Shared<ShowRoomSlot>> ShowRoomSlots{};
};

/// Chooses the character.
struct SelectShowRoomSexRequest {
    DESCRIBED(SelectShowRoomSexRequest);

    SexType sexType{};
};

/// The chosen character.
struct SelectShowRoomSexReponse {
    DESCRIBED(SelectShowRoomSexReponse);

    Shared<ShowRoomCharacterData> characterData{};
};

/// Asks for a player's character.
struct GetShowRoomCharacterDataRequest {
    DESCRIBED(GetShowRoomCharacterDataRequest);

    String AccountID{};
};

/// A player's character.
struct GetShowRoomCharacterDataReponse {
    DESCRIBED(GetShowRoomCharacterDataReponse);

    Shared<ShowRoomCharacterData> characterData{};
};

/// Who visited, and when.
struct ShowRoomVisitTime {
    DESCRIBED(ShowRoomVisitTime);

    Shared<PlayerInfoLeaderboard> PlayerData{};
    DateTime VisitTime{};
};

/// The visits to the player's showroom.
struct GetShowRoomVisitHistoryReponse {
    DESCRIBED(GetShowRoomVisitHistoryReponse);

    List<Shared<ShowRoomVisitTime>> VisitTimes{};
};

/// The three rankings of showrooms, and the player's own line in each.
struct GetShowRoomRankReponse {
    DESCRIBED(GetShowRoomRankReponse);

    List<Shared<ShowRoomInfoData>> ShowRoomWorldRanks{};
    List<Shared<ShowRoomInfoData>> ShowRoomFriendRanks{};
    Shared<ShowRoomInfoData> PlayerWorldRank{};
    Shared<ShowRoomInfoData> PlayerFriendRank{};
    List<Shared<ShowRoomInfoData>> ShowRoomRegionRanks{};
    Shared<ShowRoomInfoData> PlayerRegionRank{};
};

/// The showrooms of the player's friends.
struct GetFriendShowRoomResponse {
    DESCRIBED(GetFriendShowRoomResponse);

    List<Shared<ShowRoomInfoData>> FriendShowRoomData{};
};

}  // namespace data
