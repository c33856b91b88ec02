#pragma once

#include <string>

#include "data/records/enums/car_enums.h"
#include "race/layer.h"
#include "services/multiplayer/pvp_enums.h"

/// What the race is called, on screen and in reports.
namespace race::RaceNames {

/// The name of the campaign's stage, or of an online race's layout.
std::string StageId();
/// The map's number and the stage's, such as "3-12".
std::string GetCampainLevelTrackingName();
/// The id of a car type's combat skill; 0 when it has none.
int GetCarSkillID(CarType type);

/// The title of a campaign race: its difficulty or the number that its stage has on the map, and the map.
std::string GetMapNameI2();
/// The term for the stage's difficulty.
std::string GetKeyDifficult();
/// The title of an online race. Empty, with an error, without a lobby or its map.
std::string GetMapNamePvP(PVPSection tabName);

}  // namespace race::RaceNames
