#include "menu/workshop/recipes.h"

#include "data/config/workshop_queries.h"
#include "engine/core/describe.h"
#include "menu/workshop/fuse_selection.h"

namespace menu {
namespace {

/// A product without a design is of no quality.
Quality QualityOf(const Shared<AccessoryRecipe>& recipe) {
    const auto design = DesignOfAccessory(recipe->AccessoryData);
    return design ? design->Quality : Quality::None;
}

}  // namespace

DESCRIBE(SchematicRecipeItem, FIELD(accessoryDataItemOrigin), FIELD(amounts));
DESCRIBE(SchematicScrollData, FIELD(scroll));

void SchematicRecipeItem::InitCell(Shared<AccessoryRecipe> recipe) {
    accessoryDataItemOrigin->Setup(recipe->AccessoryData);
    int quality = static_cast<int>(Quality::Common);
    for (const auto& amount : amounts)
        amount->SetText(std::to_string(recipe->Ingredients.GetOrDefault(static_cast<Quality>(quality++))));
}

void SchematicScrollData::OnInitData() {
    _allData = ConfigData::GetAccessoryRecipes().Values();
    OnFilterRecipe(FuseFilterType::RarityAZ);
}

void SchematicScrollData::OnFilterRecipe(FuseFilterType type) {
    _currentFilterType = type;
    auto shown = _allData;
    if (type >= FuseFilterType::CommonOnly) {
        shown = _allData.Where([=](const auto& recipe) { return QualityOf(recipe) == static_cast<Quality>(type); });
    } else {
        const bool isAscending = type == FuseFilterType::RarityAZ;
        _allData.Sort([=](const auto& a, const auto& b) {
            return isAscending ? QualityOf(a) < QualityOf(b) : QualityOf(a) > QualityOf(b);
        });
    }
    scroll->Show<SchematicRecipeItem>(shown, &SchematicRecipeItem::InitCell);
    if (!shown.IsEmpty()) scroll->JumpTo(0);
}

void SchematicScrollData::AddItem(Shared<AccessoryRecipe> recipe) {
    _allData.Add(recipe);
    OnFilterRecipe(_currentFilterType);
}

void SchematicScrollData::RemoveItem(const Shared<AccessoryRecipe>& recipe) {
    _allData.Remove(recipe);
    OnFilterRecipe(_currentFilterType);
}

}  // namespace menu
