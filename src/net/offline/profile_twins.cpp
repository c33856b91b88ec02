#include "net/offline/profile_twins.h"

#include "data/rules/economy/purchases.h"
#include "net/offline/twin_pattern.h"

namespace net::LocalDatabaseManager {

ApiReply<> ChangeProfileDescription(const Shared<ChangeProfileDescriptionRequestData>& request) {
    return ReplyOrNothing(
        [&] {
            if (!Cached().GetProfileResponseData) LoadProfileData();
            if (const auto profile = Cached().GetProfileResponseData) profile->Description = request->newDescription;
            SaveProfileAPIAction(request, ApiList::ChangeProfileDescription, true);
            return GetLocalResponse(ReturnCode::OK);
        },
        "GetProfile error ");
}

ApiReply<Shared<BuyDecorateItemResponse>> BuyDecorateItem(const Shared<BuyDecorateItemRequest>& request) {
    const bool canPay = LocalPlayer().Gold >= Rules::DecorationCost(LocalPlayer(), *request);
    return QueueAndAnswer<Shared<BuyDecorateItemResponse>>(canPay ? ReturnCode::OK : ReturnCode::NotEnoughGold,
                                                           ApiList::BuyNewDecorateItem, request);
}

}  // namespace net::LocalDatabaseManager
