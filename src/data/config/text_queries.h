#pragma once

#include <string>

#include "data/records/record.h"

// The queries that answer with localised text.

namespace data::ConfigData {

/// The name of the car's type, as the garage and as the shop word it.
std::string GetI2CarTypeByID(int id);
std::string GetI2ShopCarTypeByID(int id);
/// Empty when the term has no English text.
std::string GetCombatSkillEnglishName(const String& skillKey);
/// The campaign screen's caption: the chapter and, in colour, the tier that the map asks for. Empty when it asks for
/// no car.
std::string GetCarTierRequireOnMap(int chapterID, int mapIndex);

}  // namespace data::ConfigData
