#pragma once

#include <utility>

#include "data/records/enums/return_code.h"
#include "data/records/quest/collection.h"
#include "data/records/showroom/showroom_data.h"
#include "data/records/showroom/showroom_income.h"
#include "data/records/showroom/showroom_messages.h"
#include "net/http/api_call.h"
#include "services/events/slots.h"

namespace net::DataManagerStatic {

// Showrooms. The server works out all income, and the screens credit it. Nothing here works offline or is saved; a
// record is absent after a failure.

/// The player's own, once it has been fetched.
Shared<data::ShowRoomData> ShowRoomData();
/// The player's own is fetched once.
Task<Shared<data::ShowRoomData>> GetShowRoomData(Shared<GetShowRoomDataRequest> request);
/// Fetches the player's own again, if it is held. The record stays the same one.
Task<> ReloadShowRoomData();
/// That has brought another hall than the one in view.
inline constexpr Multicast<> OnShowRoomReplaced;
void UpdateShowRoomCarPoint(int changeValue);

// These change nothing in the store.
Task<Shared<GetShowRoomCharacterDataReponse>> GetShowRoomCharacterData(Shared<GetShowRoomCharacterDataRequest> request);
Task<Shared<GetShowRoomIncomeReponse>> GetShowRoomIncome();
Task<Shared<GetShowRoomRankReponse>> GetShowRoomRanks();
Task<Shared<GetShowRoomVisitHistoryReponse>> GetShowRoomVisitorDatas();
Task<List<Shared<ShowRoomInfoData>>> GetFriendShowRoomData();
/// The code is `InternalServerError` when nobody answered.
Task<std::pair<Shared<ReceiveShowRoomIncomeReponse>, ReturnCode>> ReceiveIncomeOtherShowRoom(String otherAccountId);

// These pay for what the player buys for the own showroom. True when the server has agreed.
/// The first choice is free.
BytesCall SelectShowRoomSex(Shared<SelectShowRoomSexRequest> request);
BytesCall UnlockShowRoomSlot(Shared<UnlockSlotRequest> request);
BytesCall UpgradeShowRoomFloor();
BytesCall UpgradeShowRoomLevel();

// These take the reply's slots into the player's showroom.
ApiCall<Shared<GetShowRoomDataReponse>> SaveShowRoomItemData(Shared<ShowRoomSlot> slot);
Task<Shared<ActiveShowRoomSlotResponse>> ActiveShowRoomSlot(Shared<ActiveShowRoomSlotRequest> request);
Task<Shared<CancelShowRoomSlotResponse>> CancelShowRoomSlot(Shared<CancelShowRoomSlotRequest> request);
Task<Shared<ClaimShowRoomIncomeResponse>> ClaimShowRoomCoinIncome(Shared<ClaimShowRoomIncomeRequest> request);
Task<Shared<ClaimShowRoomIncomeResponse>> ClaimShowRoomGoldIncome(int slotId);

// For developers.
Task<> FastClaimShowroomIncome();
Task<> ClearShowRoomData();

}  // namespace net::DataManagerStatic
