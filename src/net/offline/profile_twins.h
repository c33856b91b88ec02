#pragma once

#include "data/records/player/profile_requests.h"
#include "net/http/api_call.h"

/// The offline twins that change the profile.
namespace net::LocalDatabaseManager {

/// Changes the cached profile itself, and saves it.
ApiReply<> ChangeProfileDescription(const Shared<ChangeProfileDescriptionRequestData>& request);

}  // namespace net::LocalDatabaseManager
