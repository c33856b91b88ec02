#pragma once

#include <string>

#include "menu/layer.h"

namespace menu {

// The analytics of taps in the garage and on the car screen.
namespace GarageUtilities {

void TrackingGarageEvent(std::string value);
/// For the same screens on the way to a race.
void TrackingGarageFromCampaignEvent(std::string value);

}  // namespace GarageUtilities

/// Logs a tap on the car screen under the key of the way by which that was opened; other ways log nothing, nor does one
/// without a key. In the garage's key {0} is the car's design. In the campaign's, {0} and {1} are the map and the
/// stage, and {2} is the car.
void TrackOnCarScreen(std::string_view garageKey, std::string_view campaignKey, int carId);
/// The same for an action that both keys end with.
void TrackOnCarScreen(const std::string& action, int carId);

}  // namespace menu
