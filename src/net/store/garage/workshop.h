#pragma once

#include "data/records/values/price.h"
#include "data/records/workshop/workshop.h"
#include "data/records/workshop/workshop_messages.h"
#include "net/http/api_call.h"

namespace net::DataManagerStatic {

/// The player's progress, which begins at level 1.
Shared<WorkShop> WorkShopData();

/// The ingredients and the price are spent even when the reply has no accessory.
ApiCall<Shared<FuseAccessoryResponse>> OnFuseAccessory(Shared<FuseAccessoryRequest> request);
ApiCall<> OnUpgradeWorkShop(Shared<UpgradeWorkShopRequest> request);

}  // namespace net::DataManagerStatic
