#pragma once

#include "engine/core/handler.h"
#include "engine/core/shared.h"
#include "engine/core/string.h"
#include "engine/core/weak.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"
#include "ui/layers/layer_type.h"

namespace data {
struct CarDetailData;
struct GetOtherProfileResponseData;
struct UserProfileData;
}  // namespace data

namespace menu {

class ProfileLayer;

/// A player's profile. `otherProfileData` is absent for the player's own.
Task<> ShowProfileLayer(Shared<UserProfileData> profileData, Shared<GetOtherProfileResponseData> otherProfileData,
                        Action<> onDone = {});
/// The avatars, frames and flags that the player can wear.
Task<> ShowProfileDisplayLayer(Weak<ProfileLayer> profileLayer, Action<> onDone = {});
Task<> ShowProfileChangeName(Action<> onDone = {});
Task<> ShowProfileChangeDescription(Action<> onDone = {});
/// One car of a profile, as its owner drives it. A template of another type can add to the layer.
Task<> ShowProfileCarDetailLayer(Shared<CarDetailData> carDetailData, Action<> onDone = {},
                                 LayerType layerType = LayerType::ProfileCarIntapDetailLayer);

}  // namespace menu

namespace data::QuorUtils {

/// Fetches another player's profile and shows it. If none can be had, nothing opens.
Task<> GoToOtherPlayerProfile(String toAccountId);

}  // namespace data::QuorUtils
