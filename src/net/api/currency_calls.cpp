#include "net/api/currency_calls.h"

#include "data/rules/economy/energy.h"
#include "net/api/write.h"
#include "net/offline/fetch_twins.h"
#include "net/offline/shop_twins.h"

namespace net::ApiManager {

ApiCall<Shared<ConsumeEnergyResponse>> ConsumeEnergy(Shared<ConsumeEnergyRequest> request) {
    return Call<Shared<ConsumeEnergyResponse>>(Post(ApiList::ConsumeEnergy, request),
                                               Twin(LocalDatabaseManager::ConsumeEnergy, request));
}

ApiCall<> BuyEnergy(Shared<BuyEnergyRequest> request) {
    return Write(ApiList::BuyEnergy, Rules::BuyEnergy, request);
}

ApiCall<Shared<GetFreeGoldResponseData>> GetFreeGold() {
    return Call<Shared<GetFreeGoldResponseData>>(Post(ApiList::GetFreeGold).With(TokenStep::Require).OnTap());
}

ApiCall<Shared<GetDailyGiftResponseData>> ClaimDailyGift(int day) {
    const auto request = New<ClaimDailyGiftsRequestData>({.Day = day});
    return Call<Shared<GetDailyGiftResponseData>>(
        Post(ApiList::ClaimDailyGift, request).OnTap().With(TwinAnswers::IfNotDone),
        Twin(LocalDatabaseManager::ClaimDailyGift, day));
}

ApiCall<Shared<GetDailyGiftResponseData>> GetDailyGiftData() {
    return Call<Shared<GetDailyGiftResponseData>>(Get(ApiList::GetDailyGiftData).With(TokenStep::RequireTwice),
                                                  Twin(LocalDatabaseManager::GetDailyGiftData));
}

ApiCall<Shared<UpdateCashResponseData>> UpdateCash(int cashId) {
    const auto request = New<UpdateCashRequestData>({.cashID = cashId});
    return Call<Shared<UpdateCashResponseData>>(Post(ApiList::UpdateCash, request),
                                                Twin(LocalDatabaseManager::UpdateCash, request));
}

BytesCall GetRoutineTriggerAll() {
    return Call<Shared<Bytes>>(Get(ApiList::GetRoutineTriggerAll),
                               Twin(LocalDatabaseManager::GetRoutineTriggerResponseData));
}

ApiCall<> GetMoreCurrencyByAds(Shared<GetMoreCurrencyRequestData> request) {
    return Call(Post(ApiList::GetMoreCurrencyByAds, request).With(TokenStep::Skip).OnTap());
}

}  // namespace net::ApiManager
