#pragma once

#include <string>

#include "menu/layer.h"
#include "services/user/chest_reward_data.h"

namespace menu {

/// The accessories, blueprints and cars as rich text for the log, a line each.
std::string FormatChestRewardData(const ChestRewardData& rewards);

}  // namespace menu
