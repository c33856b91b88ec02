#pragma once

#include "data/records/chests/battle_chest.h"
#include "data/records/chests/battle_chest_messages.h"
#include "data/records/enums/economy_enums.h"
#include "net/http/api_call.h"

namespace net::DataManagerStatic {

// The chests that races win. The server owns the slots: each operation takes its whole new record. There is no reply
// offline or after a failure.

/// Reports a won race, which may fill a slot. `difficulty` is a `DifficultType`.
BytesCall UpdateBattleChestProgress(int mapIndex, int difficulty);
ApiCall<Shared<UpdateBattleChestResponseData>> UpdateBattleChestStatus(int slotIndex, BattleChestState updateState,
                                                                       bool hasPlayedAnim);
/// Pays the gold that the server asks for a chest that is not ready.
ApiCall<Shared<OpenBattleChestResponseData>> OpenBattleChestAsync(int slotIndex);
/// For developers: fills every slot.
BytesCall OnUnlockBattleChest();

/// By the server's clock; negative once it has run out.
int GetCountdownChestTimeInSeconds(const Shared<BattleChestItem>& chestItem);

}  // namespace net::DataManagerStatic
