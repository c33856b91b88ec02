#pragma once

#include <string>

#include "data/layer.h"

// Levels as badges show them.
namespace data::QuorUtils {

/// "Lv.7"
std::string GetLevelTxt(int level);
/// "Car Lv.7", on what opens when the car has that level.
std::string GetCarLevelLockTxt(int level);

}  // namespace data::QuorUtils
