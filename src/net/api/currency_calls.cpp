#include "net/api/currency_calls.h"

#include "net/api/call_sequence.h"

namespace net::ApiManager {

ApiCall<Shared<ConsumeEnergyResponse>> ConsumeEnergy(Shared<ConsumeEnergyRequest> request) {
    return Call<Shared<ConsumeEnergyResponse>>(Post(ApiList::ConsumeEnergy, request),
                                               MissingTwin("ConsumeEnergy", request));
}

ApiCall<> BuyEnergy(Shared<BuyEnergyRequest> request) {
    return Call(Post(ApiList::BuyEnergy, request), MissingTwin("BuyEnergy", request));
}

ApiCall<Shared<GetFreeGoldResponseData>> GetFreeGold() {
    return Call<Shared<GetFreeGoldResponseData>>(Post(ApiList::GetFreeGold).With(TokenStep::Require));
}

ApiCall<Shared<GetDailyGiftResponseData>> ClaimDailyGift() {
    return Call<Shared<GetDailyGiftResponseData>>(Post(ApiList::ClaimDailyGift, New<ClaimDailyGiftsRequestData>()),
                                                  MissingTwin("ClaimDailyGift"));
}

ApiCall<Shared<GetDailyGiftResponseData>> GetDailyGiftData() {
    return Call<Shared<GetDailyGiftResponseData>>(Get(ApiList::GetDailyGiftData).With(TokenStep::RequireTwice),
                                                  MissingTwin("GetDailyGiftData"));
}

ApiCall<Shared<UpdateCashResponseData>> UpdateCash(int cashId) {
    const auto request = New<UpdateCashRequestData>({.cashID = cashId});
    return Call<Shared<UpdateCashResponseData>>(Post(ApiList::UpdateCash, request), MissingTwin("UpdateCash", request));
}

BytesCall GetRoutineTriggerAll() {
    return Call<Shared<Bytes>>(Get(ApiList::GetRoutineTriggerAll), MissingTwin("GetRoutineTriggerResponseData"));
}

ApiCall<> GetMoreCurrencyByAds(Shared<GetMoreCurrencyRequestData> request) {
    return Call(Post(ApiList::GetMoreCurrencyByAds, request).With(TokenStep::Skip).With(Retry::Plain));
}

}  // namespace net::ApiManager
