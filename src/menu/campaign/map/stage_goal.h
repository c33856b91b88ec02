#pragma once

#include <string>

#include "data/records/race/race_level.h"
#include "menu/layer.h"

namespace menu {

/// "1:05"
std::string StageTimeText(float seconds);
/// What wins the race, in a word or two.
std::string StageGoalText(const Shared<RaceLevel>& race);

}  // namespace menu
