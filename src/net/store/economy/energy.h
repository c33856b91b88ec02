#pragma once

#include "data/records/race/race_result.h"
#include "data/records/shop/energy.h"
#include "data/records/values/reward_item.h"
#include "net/http/api_call.h"

namespace net::DataManagerStatic {

/// Made empty if the player has none; absent without a player.
Shared<data::EnergyData> EnergyData();

/// Pays for the race that starts, and takes the server's record.
ApiCall<Shared<ConsumeEnergyResponse>> ConsumeEnergy(Shared<ConsumeEnergyRequest> request);
/// Ten points for cash or gold, or one for an ad, up to the maximum. A player who is short of either currency gets
/// `NotEnoughGold` without a call.
ApiCall<> BuyEnergy(Shared<BuyEnergyRequest> request);

}  // namespace net::DataManagerStatic
