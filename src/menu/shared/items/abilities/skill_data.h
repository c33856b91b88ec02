#pragma once

#include <string>

#include "engine/core/dictionary.h"
#include "menu/layer.h"

namespace menu {

/// A car model's combat skill.
struct SkillData {
    int ID = 0;
    std::string Name;
    std::string Description;
    Dictionary<int, int> LevelCarBoostSkillLevels;  ///< The skill's level at each level of the car.
};

}  // namespace menu
