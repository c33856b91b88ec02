#pragma once

#include <string>
#include <vector>

#include "tests/driver/driver.h"

namespace driver {

/// How a player stood when a map was won, and what it had taken.
struct MapReport {
    int Races = 0;
    int Defeats = 0;
    int Pauses = 0;  ///< Until there was energy again.
    int Level = 0;
    int Cars = 0;
    int Power = 0;
    long long Cash = 0;
    long long Gold = 0;
    double Minutes = 0;  ///< Played, pauses not counted.
};

/// From the launch or the menu, plays through the campaign like somebody who sees only the screen: answers the
/// tutorials, races, does what the game advises when the car is too weak, as long as there is money for it, and comes
/// back later when the energy is gone. A scripted beginner drives. Returns a row for each map that was won.
std::vector<MapReport> PlayCampaign(Driver& driver, int maps);

std::string ToTable(const std::vector<MapReport>& reports);

}  // namespace driver
