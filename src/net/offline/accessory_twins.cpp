/*
 * Hands the guide purchase rule to Try, with a lambda that builds the reply from the first new
 * accessory, or the default when there is none.
 */
#include "net/offline/accessory_twins.h"

#include "data/rules/cars/accessories.h"
#include "net/offline/twin_pattern.h"

namespace net::LocalDatabaseManager {

ApiReply<Shared<BuyAccessoryGuideResponse>> BuyAccessoryGuide(const Shared<BuyAccessoryGuideRequest>& request) {
    return Try(ApiList::BuyAccessoryGuide, Rules::BuyAccessoryGuide, request, [](const auto& change) {
        return New<BuyAccessoryGuideResponse>({change.NewAccessories.FirstOrDefault()});
    });
}

}  // namespace net::LocalDatabaseManager
