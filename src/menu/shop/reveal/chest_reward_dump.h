#pragma once

#include <string>

#include "data/rules/chests/chest_reward_data.h"
#include "menu/layer.h"

namespace menu {

/// The accessories, blueprints and cars as rich text for the log, a line each.
std::string FormatChestRewardData(const ChestRewardData& rewards);

}  // namespace menu
