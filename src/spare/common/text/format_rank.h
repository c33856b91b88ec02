#pragma once

#include <string>
#include <string_view>

namespace common {

/// The name of a `RankType` as words: "Speed Demon", "Emerald 1".
std::string FormatRank(std::string_view rank);

}  // namespace common
