#pragma once

#include <string_view>

/// The names of the server's scheduled jobs.
namespace data::SchedulerList {

inline constexpr std::string_view BotMarket = "BotMarket";
inline constexpr std::string_view UserProgress = "UserProgress";
inline constexpr std::string_view PvPSeason = "PvPSeason";
inline constexpr std::string_view ResetRank = "ResetRank";

}  // namespace data::SchedulerList
