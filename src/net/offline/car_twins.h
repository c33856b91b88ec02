#pragma once

#include "data/records/cars/car_messages.h"
#include "data/records/shop/car_pack.h"
#include "net/http/api_call.h"

namespace net::LocalDatabaseManager {

ApiReply<Shared<MergeCarFragmentResponse>> MergeCarFragment(const Shared<MergeCarFragmentRequest>& request);

/// Paid with ads, the reply has the car only at the last one.
ApiReply<Shared<BuyCarPackResponse>> BuyCarPack(const Shared<BuyCarPackRequest>& request);

}  // namespace net::LocalDatabaseManager
