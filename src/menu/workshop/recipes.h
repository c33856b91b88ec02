#pragma once

#include <vector>

#include "data/records/workshop/workshop.h"
#include "engine/gui/controls/recycling_list.h"
#include "engine/gui/text/text.h"
#include "menu/workshop/accessory_list.h"
#include "ui/items/accessory_data_item_origin.h"

// The recipes of the workshop's second mode, which no screen opens yet.
namespace menu {

/// What a recipe makes, and how many ingredients of each quality it takes.
class SchematicRecipeItem : public Component {
public:
    DESCRIBED(SchematicRecipeItem);

    void InitCell(Shared<AccessoryRecipe> recipe);

private:
    Weak<AccessoryDataItemOrigin> accessoryDataItemOrigin;
    std::vector<Weak<Text>> amounts;  ///< From common to legendary.
};

/// All recipes, sorted and narrowed like the player's accessories.
class SchematicScrollData : public Component {
public:
    DESCRIBED(SchematicScrollData);
    using Recipes = List<Shared<AccessoryRecipe>>;

    void OnInitData();
    void OnFilterRecipe(FuseFilterType type);
    void AddItem(Shared<AccessoryRecipe> recipe);
    void RemoveItem(const Shared<AccessoryRecipe>& recipe);

private:
    void WhenStarted() override { OnInitData(); }

    Weak<RecyclingList> scroll;
    Recipes _allData = Recipes::New();
    FuseFilterType _currentFilterType = FuseFilterType::RarityAZ;
};

}  // namespace menu
