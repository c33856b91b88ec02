#pragma once

#include <string>

#include "data/records/enums/car_enums.h"
#include "race/layer.h"
#include "services/multiplayer/pvp_enums.h"

/// What the selected race is called, on screen and in reports.
namespace race::RaceNames {

/// The map's number and the stage's, such as "3-12".
std::string GetCampainLevelTrackingName();
/// The id of a car type's combat skill; 0 when it has none.
int GetCarSkillID(CarType type);

/// The title of a campaign race: its stage or difficulty, and its map.
std::string GetMapNameI2();
/// The term for the selected difficulty.
std::string GetKeyDifficult();
/// The title of an online race. Empty, with an error, without a lobby or its map.
std::string GetMapNamePvP(PVPSection tabName);

}  // namespace race::RaceNames
