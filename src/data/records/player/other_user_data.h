#pragma once

#include "data/records/record.h"

namespace data {

struct GetChestResponseData;
struct GetDailyGiftResponseData;
struct GetEventsResponseData;
struct GetFriendResponseData;
struct GetMailResponseData;
struct GetProfileResponseData;
struct GetQuestsResponseData;
struct GetShowRoomDataReponse;
struct GetShowRoomVisitHistoryReponse;

/// The player's own state beyond `PlayerData`, in one reply at start-up. An absent part leaves what the client holds
/// unchanged.
struct GetOtherUserDataResponseData {
    DESCRIBED(GetOtherUserDataResponseData);

    Shared<data::GetFriendResponseData> GetFriendResponseData{};
    Shared<data::GetDailyGiftResponseData> GetDailyGiftResponseData{};
    Shared<data::GetChestResponseData> GetChestResponseData{};
    Shared<GetMailResponseData> GetMailPurchaseResponseData{};  ///< The mail box.
    Shared<data::GetProfileResponseData> GetProfileResponseData{};
    Shared<data::GetQuestsResponseData> GetQuestsResponseData{};
    Shared<data::GetEventsResponseData> GetEventsResponseData{};
    Shared<GetShowRoomVisitHistoryReponse> GetShowRoomVisitorsResponseData{};
    Shared<GetShowRoomDataReponse> GetShowRoomDataReponseData{};
};

}  // namespace data
