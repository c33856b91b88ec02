#pragma once

#include <array>
#include <optional>
#include <string_view>

/// The ids under which a car's actions are recorded. They are also the ids of the design's achievements.
namespace race::VehicleAction {

inline constexpr std::string_view ItemUsed = "ITEM_USED";
inline constexpr std::string_view Collision = "COLLISION";
inline constexpr std::string_view Drifted = "DRIFTED";  ///< Metres.
inline constexpr std::string_view Nitro = "NITRO";      ///< Seconds.

/// For streaks of one hit, of two, and so on.
inline constexpr std::array<std::string_view, 5> KillIds{"TOO_FAST", "TOO_FURIOUS", "DOMINATING", "INCREDIBLE",
                                                         "UNSTOPABLE"};
inline constexpr std::array<std::string_view, 3> PlaceIds{"FIRST_PLACE", "SECOND_PLACE", "THIRD_PLACE"};

bool IsPlaceAchievement(std::string_view id);
/// Places count from 1. Only the podium has ids.
std::optional<std::string_view> TryGetIdPlace(int place);
/// Streaks count from 1. The last id also serves all longer ones.
std::string_view GetIdKill(int killCount);

constexpr int GetIdKillCount() {
    return static_cast<int>(KillIds.size());
}

}  // namespace race::VehicleAction
