#pragma once

#include "data/records/showroom/showroom_data.h"
#include "data/records/showroom/showroom_income.h"
#include "data/records/showroom/showroom_messages.h"
#include "net/http/api_call.h"

/// The showroom. None of these works offline.
namespace net::ApiManager {

/// A `GetShowRoomDataReponse`.
BytesCall GetShowRoomData(Shared<GetShowRoomDataRequest> request);
/// A `GetShowRoomCharacterDataReponse`.
BytesCall GetShowRoomCharacterData(Shared<GetShowRoomCharacterDataRequest> request);
/// A `GetShowRoomVisitHistoryReponse`.
BytesCall GetShowRoomVisitorDatas();
/// A `GetShowRoomRankReponse`.
BytesCall GetShowRoomRanks();
/// A `GetFriendShowRoomResponse`.
BytesCall GetFriendShowRoomData();

/// A `SelectShowRoomSexReponse`.
BytesCall SelectShowRoomSex(Shared<SelectShowRoomSexRequest> request);
/// An `ActiveShowRoomSlotResponse`.
BytesCall ActiveShowRoomSlot(Shared<ActiveShowRoomSlotRequest> request);
/// A `CancelShowRoomSlotResponse`.
BytesCall CancelShowRoomSlot(Shared<CancelShowRoomSlotRequest> request);
/// An `UnlockSlotReponse`.
BytesCall UnlockShowRoomSlot(Shared<UnlockSlotRequest> request);
ApiCall<Shared<GetShowRoomDataReponse>> SaveShowRoomItemData(Shared<ShowRoomSlot> slot);
BytesCall UpgradeShowRoomFloor();
BytesCall UpgradeShowRoomLevel();
BytesCall ClearShowRoomData();

/// A `GetShowRoomIncomeReponse`.
BytesCall GetShowroomIncome();
/// A `ClaimShowRoomIncomeResponse`.
BytesCall ClaimShowRoomCoinIncome(Shared<ClaimShowRoomIncomeRequest> request);
/// A `ClaimShowRoomIncomeResponse`.
BytesCall ClaimShowRoomGoldIncome(int slotId);
ApiCall<Shared<GetShowRoomDataReponse>> FastClaimShowRoomIncome();
/// A `ReceiveShowRoomIncomeReponse`.
BytesCall ReceiveIncomeOtherShowRoom(String otherAccountId);

}  // namespace net::ApiManager
