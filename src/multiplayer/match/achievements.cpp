#include "multiplayer/match/achievements.h"

#include <algorithm>
#include <array>

namespace multiplayer {
namespace {

/// By code.
constexpr std::array<std::string_view, 13> AchievementIds{
    "FIRST_BLOOD", "FIRST_PLACE", "ITEM_USED",  "COLLISION",  "DRIFTED",      "NITRO",      "TOO_FAST",
    "TOO_FURIOUS", "DOMINATING",  "INCREDIBLE", "UNSTOPABLE", "SECOND_PLACE", "THIRD_PLACE"};

}  // namespace

std::uint8_t StringByteConverter::ConvertToByteInMap(std::string_view id) {
    const auto found = std::ranges::find(AchievementIds, id);
    if (found == AchievementIds.end()) throw RangeError(fmt::format("There is no code for the achievement {}", id));
    return static_cast<std::uint8_t>(found - AchievementIds.begin());
}

std::string_view StringByteConverter::ConvertToStringInMap(std::uint8_t code) {
    if (code >= AchievementIds.size()) throw RangeError(fmt::format("No achievement has the code {}", code));
    return AchievementIds[code];
}

}  // namespace multiplayer
