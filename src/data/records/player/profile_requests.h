#pragma once

#include <string>

#include "data/records/enums/economy_enums.h"
#include "data/records/enums/profile_enums.h"
#include "data/records/record.h"

namespace data {

/// Changes the nickname.
struct ChangeNickNameRequestData {
    DESCRIBED(ChangeNickNameRequestData);

    String newName{};
};

/// Changes the profile's free text.
struct ChangeProfileDescriptionRequestData {
    DESCRIBED(ChangeProfileDescriptionRequestData);

    String newDescription{};
};

/// Adds play time to the profile.
struct UpdateProfileTotalInGameTimeRequest {
    DESCRIBED(UpdateProfileTotalInGameTimeRequest);

    int Seconds{};
};

/// Buys and applies an avatar, a border or a region.
struct BuyDecorateItemRequest {
    DESCRIBED(BuyDecorateItemRequest);

    /// The name under which the server stores the changed value; empty for an unknown kind.
    std::string GetRedisName() const;

    ProfileDecorateType decorateType{};
    PriceType priceType{};
    int itemId{};
    bool isOffline{};
    int Score{};
};

/// The return code says everything.
struct BuyDecorateItemResponse {
    DESCRIBED(BuyDecorateItemResponse);
};

}  // namespace data
