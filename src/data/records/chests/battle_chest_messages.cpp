/*
 * Gives the battle-chest messages their wire numbers, from reporting a win through updating and
 * opening a slot to reading an account's progress.
 */
#include "data/records/chests/battle_chest_messages.h"

#include "data/records/chests/battle_chest.h"
#include "data/records/chests/chest_reward.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(UpdateBattleChestProgressRequestData, WIRE(1, Map), WIRE(2, Difficulty), WIRE(3, EquippedCarTierId));
DESCRIBE(UpdateBattleChestRequestData, WIRE(1, SlotIndex), WIRE(2, UpdateState), WIRE(3, BecomeSubUser),
         WIRE(4, HasPlayedAnim));
DESCRIBE(UpdateBattleChestResponseData, WIRE(1, UpdateTime), WIRE(2, NewBattleChestInfo));
DESCRIBE(OpenBattleChestRequestData, WIRE(1, SlotIndex));
// The new chest info is number 3 here but number 2 in `UpdateBattleChestResponseData`, so the two
// replies cannot be read alike.
DESCRIBE(OpenBattleChestResponseData, WIRE(1, ChestRewards), WIRE(2, FinalOpenChestPrice), WIRE(3, NewBattleChestInfo));
DESCRIBE(GetPlayerBattleChestProgressRequestData, WIRE(1, AccountId));
DESCRIBE(GetPlayerBattleChestProgressResponseData, WIRE(1, Progresses));

}  // namespace data
