#include "net/offline/profile_twins.h"

#include "data/rules/player/decorations.h"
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
    return QueueAndAnswer<Shared<BuyDecorateItemResponse>>(Rules::CheckDecoration(LocalPlayer(), *request),
                                                           ApiList::BuyNewDecorateItem, request);
}

}  // namespace net::LocalDatabaseManager
