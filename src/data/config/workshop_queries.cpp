/*
 * Looks up workshop levels, accessory recipes and accessory guides in the configuration, answering
 * an absent key with a default or an empty list.
 */
#include "data/config/workshop_queries.h"

#include "data/config/query_tools.h"

namespace data::ConfigData {

Shared<WorkShopInfo> GetWorkShopInfoByLevel(int level) {
    return Root().WorkShopInfos.GetOrDefault(level);
}
int GetMaxLevelWorkShop() {
    // Sorting puts the highest level last; an empty table gives 0.
    return Root().WorkShopInfos.Keys().OrderBy(std::identity()).LastOrDefault();
}

int GetLevelUnLockWSFuse(Quality quality) {
    for (const auto& [level, info] : Root().WorkShopInfos) {
        // Levels are tried in the table's own order, without the sorting that GetMaxLevelWorkShop
        // does.
        if (info->FuseQualityUnlocked.Contains(quality)) return level;
    }
    return 0;
}

Dictionary<int, Shared<AccessoryRecipe>> GetAccessoryRecipes() {
    return Root().AccessoryRecipes;
}
Shared<AccessoryRecipe> GetAccessoryRecipeById(int id) {
    return Root().AccessoryRecipes.GetOrDefault(id);
}

List<Shared<AccessoryGuide>> GetAccessoryGuidesByCar(int carId) {
    return Section(&CarConfig::AccessoryGuides).GetOrDefault(carId, List<Shared<AccessoryGuide>>::New());
}

Shared<AccessoryGuide> GetAccessoryGuideById(int id) {
    Shared<AccessoryGuide> found;
    for (const auto& [carId, guides] : Section(&CarConfig::AccessoryGuides)) {
        // The loop does not stop at a match, which is why a later car replaces an earlier one. A
        // car without that id leaves the earlier find in place.
        if (auto guide = FirstWith(guides, &AccessoryGuide::Id, id)) found = guide;
    }
    return found;
}

}  // namespace data::ConfigData
