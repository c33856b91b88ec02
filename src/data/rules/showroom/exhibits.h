#pragma once

#include "data/records/showroom/showroom_data.h"
#include "data/records/showroom/showroom_income.h"
#include "data/records/showroom/showroom_messages.h"
#include "data/rules/change.h"

/// What an owner does with the cars on show, and takes from them. What was earned is in the change's rewards.
namespace data::Rules {

/// Of the request, only the slot, the car and its place in the hall count. The slot that earns gold only needs its id.
Change PutOnShow(const Shared<PlayerData>& player, const Shared<ShowRoomData>& showRoom, const ShowRoomSlot& request,
                 DateTime now);
/// What the cars were earning is gone.
Change TakeOffShow(const Shared<PlayerData>& player, const Shared<ShowRoomData>& showRoom,
                   const CancelShowRoomSlotRequest& request);
/// Only the slots that wait for it.
Change StartShowRoomIncome(const Shared<PlayerData>& player, const Shared<ShowRoomData>& showRoom,
                           const ActiveShowRoomSlotRequest& request, DateTime now);
/// Each slot pays one period, however long ago that has ended, and begins the next.
Change ClaimShowRoomCoins(const Shared<PlayerData>& player, const Shared<ShowRoomData>& showRoom,
                          const ClaimShowRoomIncomeRequest& request, DateTime now);
Change ClaimShowRoomGold(const Shared<PlayerData>& player, const Shared<ShowRoomData>& showRoom, int slotId,
                         DateTime now);

}  // namespace data::Rules
