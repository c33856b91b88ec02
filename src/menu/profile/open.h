#pragma once

#include "engine/core/handler.h"
#include "engine/core/shared.h"
#include "engine/core/string.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace data {
struct GetOtherProfileResponseData;
struct UserProfileData;
}  // namespace data

namespace menu {

/// A player's profile. `otherProfileData` is absent for the player's own.
Task<> ShowProfileLayer(Shared<UserProfileData> profileData, Shared<GetOtherProfileResponseData> otherProfileData,
                        Action<> onDone = {});

}  // namespace menu

namespace data::QuorUtils {

/// Fetches another player's profile and shows it. If none can be had, nothing opens.
Task<> GoToOtherPlayerProfile(String toAccountId);

}  // namespace data::QuorUtils
