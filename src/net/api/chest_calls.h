#pragma once

#include "data/records/chests/battle_chest_messages.h"
#include "data/records/chests/chest_messages.h"
#include "data/records/enums/economy_enums.h"
#include "net/http/api_call.h"

/// Shop and reward chests, and the battle chests that races win.
namespace net::ApiManager {

ApiCall<Shared<OpenChestResponseData>> OpenChest(Shared<OpenChestRequestData> request);
/// The same without the device's own draw, for a chest that the server may have opened already.
ApiCall<Shared<OpenChestResponseData>> OpenChestOnServer(Shared<OpenChestRequestData> request);
ApiCall<Shared<OpenChestResponseData>> OpenMultipleChests(Shared<OpenMultipleChestRequestData> request);
ApiCall<> ResetChestSilver();

ApiCall<Shared<GetChestResponseData>> GetChestDatas();
ApiCall<Shared<OpenChestResponseData>> OpenShowroomChest(Shared<OpenChestRequestData> request);

/// A `BattleChestInfo`.
BytesCall UpdateBattleChestProgress(Shared<UpdateBattleChestProgressRequestData> request);
/// An `UpdateBattleChestResponseData`.
BytesCall UpdateBattleChestStatus(int slotIndex, BattleChestState updateState, bool hasPlayedAnim);
/// An `OpenBattleChestResponseData`.
BytesCall OpenBattleChest(int slotIndex);

}  // namespace net::ApiManager
