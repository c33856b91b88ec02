#include "net/offline/profile_twins.h"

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

}  // namespace net::LocalDatabaseManager
