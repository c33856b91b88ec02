/*
 * Gives the requests that change a profile their wire fields, and maps the kind of a bought
 * decoration to the name of the value it changes.
 */
#include "data/records/player/profile_requests.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(ChangeNickNameRequestData, WIRE(1, newName));
DESCRIBE(ChangeProfileDescriptionRequestData, WIRE(1, newDescription));
DESCRIBE(UpdateProfileTotalInGameTimeRequest, WIRE(1, Seconds));
DESCRIBE(BuyDecorateItemRequest, WIRE(1, decorateType), WIRE(2, priceType), WIRE(3, itemId), WIRE(4, isOffline),
         WIRE(5, Score));
// No fields are listed because the record has no members.
DESCRIBE(BuyDecorateItemResponse);

std::string BuyDecorateItemRequest::GetRedisName() const {
    switch (decorateType) {
        case ProfileDecorateType::Avatar: return "AvatarID";
        case ProfileDecorateType::Border: return "BorderID";
        case ProfileDecorateType::Region: return "RegionID";
    }
    // Reached when `decorateType` holds a number outside the three cases.
    return "";
}

}  // namespace data
