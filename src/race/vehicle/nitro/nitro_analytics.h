#pragma once

#include <string_view>

#include "race/vehicle/base_car_controller.h"
#include "services/analytics/analytics_parameter.h"

namespace race {

/// Whether the car's pickups count: it is the player's, in a race that has a level.
bool IsTrackedCar(const BaseCarController& car);

/// Sends the event with the race's play id, for a tracked car in a local race.
void LogSpeedEvent(const BaseCarController& car, std::string_view eventName, AnalyticsParameters parameters);

}  // namespace race
