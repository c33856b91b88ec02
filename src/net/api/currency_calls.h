#pragma once

#include "data/records/quest/daily_gift.h"
#include "data/records/shop/ad_rewards.h"
#include "data/records/shop/energy.h"
#include "data/records/shop/shop_cash.h"
#include "net/http/api_call.h"

/// Energy, cash and gold: buying them, and the gifts and ads that grant them.
namespace net::ApiManager {

ApiCall<Shared<ConsumeEnergyResponse>> ConsumeEnergy(Shared<ConsumeEnergyRequest> request);
ApiCall<> BuyEnergy(Shared<BuyEnergyRequest> request);

ApiCall<Shared<GetFreeGoldResponseData>> GetFreeGold();
ApiCall<Shared<GetDailyGiftResponseData>> ClaimDailyGift(int day);
ApiCall<Shared<GetDailyGiftResponseData>> GetDailyGiftData();
/// Buys that pack of cash for gold.
ApiCall<Shared<UpdateCashResponseData>> UpdateCash(int cashId);
/// A `GetRoutineTriggerAllResponse`.
BytesCall GetRoutineTriggerAll();
ApiCall<> GetMoreCurrencyByAds(Shared<GetMoreCurrencyRequestData> request);

}  // namespace net::ApiManager
