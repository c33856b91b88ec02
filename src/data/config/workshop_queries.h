#pragma once

#include "data/records/enums/car_enums.h"
#include "data/records/workshop/workshop.h"

namespace data::ConfigData {

Shared<WorkShopInfo> GetWorkShopInfoByLevel(int level);
int GetMaxLevelWorkShop();
/// The first workshop level that can fuse the quality, or 0.
int GetLevelUnLockWSFuse(Quality quality);

Dictionary<int, Shared<AccessoryRecipe>> GetAccessoryRecipes();
Shared<AccessoryRecipe> GetAccessoryRecipeById(int id);

List<Shared<AccessoryGuide>> GetAccessoryGuidesByCar(int carId);
/// When several cars have a guide of that id, the last car's.
Shared<AccessoryGuide> GetAccessoryGuideById(int id);

}  // namespace data::ConfigData
