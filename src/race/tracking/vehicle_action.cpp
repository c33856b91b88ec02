/*
 * Looks up the ids of podium places and hit streaks by their position in the header's tables.
 */
#include "race/tracking/vehicle_action.h"

#include <algorithm>

#include "engine/text/strings.h"
#include "race/layer.h"

namespace race::VehicleAction {

bool IsPlaceAchievement(std::string_view id) {
    return std::ranges::find(PlaceIds, Strings::ToUpper(id)) != PlaceIds.end();
}

std::optional<std::string_view> TryGetIdPlace(int place) {
    if (place < 1 || place > std::ssize(PlaceIds)) return std::nullopt;
    return PlaceIds.at(place - 1);
}

std::string_view GetIdKill(int killCount) {
    // A count of 7 becomes index 4; a count of 0 would make `at` throw.
    return KillIds.at(std::min(killCount, GetIdKillCount()) - 1);
}

}  // namespace race::VehicleAction
