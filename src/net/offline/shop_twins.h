#pragma once

#include "data/records/chests/chest_messages.h"
#include "data/records/quest/daily_gift.h"
#include "data/records/shop/energy.h"
#include "data/records/shop/shop_cash.h"
#include "net/http/api_call.h"

/// The offline twins of cash, energy, daily gifts and chests.
namespace net::LocalDatabaseManager {

ApiReply<Shared<UpdateCashResponseData>> UpdateCash(const Shared<UpdateCashRequestData>& request);

/// Takes the energy itself, and saves. The reply has no data.
ApiReply<Shared<ConsumeEnergyResponse>> ConsumeEnergy(const Shared<ConsumeEnergyRequest>& request);

ApiReply<Shared<GetDailyGiftResponseData>> GetDailyGiftData();

/// The store records the day.
ApiReply<Shared<GetDailyGiftResponseData>> ClaimDailyGift(int day);

/// Draws the rewards and records the opening; the store takes the price and grants them. Car, accessory and banner
/// chests need the server, and answer 500 like any error.
ApiReply<Shared<OpenChestResponseData>> OpenChest(const Shared<OpenChestRequestData>& request);

}  // namespace net::LocalDatabaseManager
