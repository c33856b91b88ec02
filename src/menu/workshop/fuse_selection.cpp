#include "menu/workshop/fuse_selection.h"

#include "data/config/accessory_queries.h"
#include "data/config/workshop_queries.h"
#include "data/rules/economy/purchases.h"
#include "net/store/garage/workshop.h"

namespace menu {

Shared<Accessory> DesignOfAccessory(const Shared<AccessoryData>& accessory) {
    return accessory ? ConfigData::GetAccessoryById(accessory->itemId) : nullptr;
}

Shared<AccessoryData> FusedForm(const Shared<AccessoryData>& accessory) {
    const auto design = DesignOfAccessory(accessory);
    const auto next = design ? ConfigData::GetAccessoryById(design->AccessoryUpgradeId) : nullptr;
    if (!next) return nullptr;

    auto fused = New<AccessoryData>(*accessory);
    fused->itemId = next->Id;
    fused->Quality = next->Quality;
    return fused;
}

void FuseSelection::SetMain(Shared<AccessoryData> accessory) {
    _mainDesign = DesignOfAccessory(accessory);
    FuseAccessoryDataSelect = _mainDesign ? accessory : nullptr;
    IngredientsHolder.Clear();
}

void FuseSelection::Add(const Accessories& ingredients) {
    for (const auto& each : ingredients) IngredientsHolder.TryAdd(each->instanceId, each);
}

void FuseSelection::Remove(const Accessories& ingredients) {
    for (const auto& each : ingredients) IngredientsHolder.Remove(each->instanceId);
}

FuseSelection::Accessories FuseSelection::IngredientByQuality(Quality quality) const {
    return Ingredients().Where([&](const auto& each) { return DesignOfAccessory(each)->Quality == quality; });
}

WSAccessoryState FuseSelection::StateOf(const AccessoryData& accessory) const {
    if (HasMain() && Main()->instanceId == accessory.instanceId) return WSAccessoryState::Fuse;
    return IngredientsHolder.ContainsKey(accessory.instanceId) ? WSAccessoryState::Ingredient : WSAccessoryState::None;
}

Rules::FuseChance FuseSelection::Chance(const Accessories& more) const {
    if (!HasMain()) return {};

    auto designs = Ingredients().Select(DesignOfAccessory);
    designs.AddRange(more.Select(DesignOfAccessory));
    return Rules::ChanceToFuse(*DataManagerStatic::WorkShopData(), *_mainDesign, designs);
}

Shared<Price> FuseSelection::FusePrice() const {
    if (!HasMain()) return New<Price>();
    return Rules::FusePrice(*DataManagerStatic::WorkShopData(), *_mainDesign, Ingredients().Select(DesignOfAccessory));
}

int FuseSelection::MissingLevel() const {
    const int needed = HasMain() ? ConfigData::GetLevelUnLockWSFuse(_mainDesign->Quality) : 0;
    return DataManagerStatic::WorkShopData()->Level < needed ? needed : 0;
}

}  // namespace menu
