/*
 * Filters and sends the player's speed-up events; both functions read the race's details from the
 * shared blackboard.
 */
#include "race/vehicle/nitro/nitro_analytics.h"

#include "race/blackboard/game_world.h"
#include "services/analytics/analytics.h"
#include "services/analytics/parameter_names.h"
#include "services/race/game_static.h"

namespace race {

bool IsTrackedCar(const BaseCarController& car) {
    // A negative level index means that the race has no level.
    return car.IsPlayerCar && GameWorld::Data().GetValue(BlackboardKeys::CurrentLevelIndex) >= 0;
}

void LogSpeedEvent(const BaseCarController& car, std::string_view eventName, AnalyticsParameters parameters) {
    if (!IsTrackedCar(car) || GameStatic::Network() != GameMode::PvE) return;

    // Goes in front of the event's own parameters, and only after the filter has passed.
    parameters.emplace(parameters.begin(), FirebaseManager::ParameterName::PLAY_ID,
                       GameWorld::Data().GetValue(BlackboardKeys::CurrentRaceSessionID));
    FirebaseManager::FirebaseLogEvent(eventName, parameters);
}

}  // namespace race
