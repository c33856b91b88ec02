#include "net/offline/car_twins.h"

#include "data/rules/cars/garage.h"
#include "net/offline/twin_pattern.h"

namespace net::LocalDatabaseManager {

ApiReply<Shared<MergeCarFragmentResponse>> MergeCarFragment(const Shared<MergeCarFragmentRequest>& request) {
    return Try(ApiList::MergeCarFragment, Rules::MergeCarFragment, request,
               [](const auto& change) { return New<MergeCarFragmentResponse>({change.NewCars.First()}); });
}

ApiReply<Shared<BuyCarPackResponse>> BuyCarPack(const Shared<BuyCarPackRequest>& request) {
    return Try(ApiList::BuyCarPack, Rules::BuyCarPack, request,
               [](const auto& change) { return New<BuyCarPackResponse>({change.NewCars.FirstOrDefault()}); });
}

}  // namespace net::LocalDatabaseManager
