#pragma once

#include "data/records/workshop/workshop_messages.h"
#include "net/http/api_call.h"

namespace net::LocalDatabaseManager {

/// Paid with ads, the reply has the accessory only at the last one.
ApiReply<Shared<BuyAccessoryGuideResponse>> BuyAccessoryGuide(const Shared<BuyAccessoryGuideRequest>& request);

}  // namespace net::LocalDatabaseManager
