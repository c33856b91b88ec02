#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/combat_queries.h"
#include "data/rules/cars/car_stats.h"
#include "data/rules/cars/new_car.h"
#include "engine/scene/scene.h"
#include "menu/shared/blueprints/blueprint_cells.h"
#include "menu/shared/filters/inventory_popup_filter.h"
#include "menu/shared/items/abilities/car_combat_item_spawner.h"
#include "menu/shared/items/abilities/upgrade_combat_item_spawner.h"
#include "menu/shared/items/accessories/accessory_detail_passive.h"
#include "menu/shared/items/accessories/accessory_detail_preview.h"
#include "menu/shared/items/accessories/accessory_guide_item.h"
#include "menu/shared/items/accessories/accessory_info.h"
#include "menu/shared/items/accessories/inventory_cells.h"
#include "menu/shared/items/cars/car_detail.h"
#include "menu/shared/items/cars/car_payload.h"
#include "menu/shared/items/cars/car_slot_element.h"
#include "menu/shared/items/cars/car_stat_rows.h"
#include "menu/shared/items/cars/car_status_info.h"
#include "net/store/player.h"
#include "spare/menu/market/goods/market_accessory_info.h"
#include "spare/menu/market/goods/market_detail_car_slot_part.h"
#include "tests/driver/script.h"
#include "ui/items/accessory_data_item_origin.h"

namespace driver {
namespace {

using namespace menu;

/// Hands each cell of one class the next accessory, or the same car.
template <class Cell, class Fill>
void FillEach(Fill fill) {
    int index = 0;
    for (const auto& cell : Scenes::FindAll<Cell>()) fill(*cell, index++);
}

/// A part for each slot, of rising quality, as its owner would have it.
List<Shared<AccessoryData>> PartsOf(const Car& car) {
    auto parts = List<Shared<AccessoryData>>::New();
    for (const auto& design : ConfigData::GetCarAllAccessories(car.Id)) {
        const int slot = static_cast<int>(design->Type) / static_cast<int>(AccessoryType::FrontBumper);
        if (static_cast<int>(design->Quality) != (slot + 2) % 4 + 1) continue;

        const auto effect = [](const auto& designEffects, float roll) {
            return List<Shared<ItemPassiveEffectData>>{
                New<ItemPassiveEffectData>({.id = designEffects.First()->Id, .value = roll})};
        };
        parts.Add(New<AccessoryData>({.instanceId = "part" + std::to_string(slot),
                                      .itemId = design->Id,
                                      .level = 1,
                                      .speed = 0.6f,
                                      .acceleration = 0.4f,
                                      .durable = -1,
                                      .nitro = -1,
                                      .isLocked = slot % 3 == 0,
                                      .carDataEquipId = slot % 2 == 0 ? "car" : "",
                                      .carDefaultId = car.Id,
                                      .isNew = slot % 2 == 1,
                                      .advantageEffectForItem = effect(design->AdvantageEffectForItem, 0.7f),
                                      .disadvantageEffectForItem = effect(design->DisadvantageEffectForItem, 0.3f),
                                      .combatItemId = slot + 1,
                                      .Type = design->Type,
                                      .Quality = design->Quality}));
    }
    return parts;
}

void FillAccessories(const List<Shared<AccessoryData>>& parts, const Shared<CarData>& car) {
    const auto part = [parts](int index) { return parts[index % parts.Count()]; };
    const auto design = [part](int index) { return ConfigData::GetAccessoryById(part(index)->itemId); };

    FillEach<AccessoryDataItem>([&](auto& cell, int index) {
        cell.SetupData(part(index), index < 4 ? AccessoryViewState::CombatPower : AccessoryViewState::CombatSkill);
    });
    FillEach<AccessoryGuideItem>([&](auto& cell, int index) {
        cell.SetupData(New<AccessoryGuide>({.AccessoryData = part(index), .Price = New<Price>({.Ads = 1})}), car);
    });
    FillEach<ui::AccessoryDataItemOrigin>([&](auto& cell, int index) { cell.Setup(part(index)); });
    FillEach<Inventory_AccessoryItem>(
        [&](auto& cell, int index) { cell.UpdateContent(index < parts.Count() ? part(index) : nullptr); });
    FillEach<AccessoryTitleInfo>([&](auto& cell, int index) { cell.SetupData(part(index)); });
    FillEach<AccessoryPowerSkill>([&](auto& cell, int index) { cell.SetupData(part(index)); });
    FillEach<AccessoryIndexElement>(
        [&](auto& cell, int index) { cell.SetupData(part(0), static_cast<ui::AccessoryIndexType>(index % 5)); });
    FillEach<AccessoryPassiveElement>([&](auto& cell, int index) { cell.SetupData(part(index)); });
    FillEach<AccessoryDetail_Passive>([&](auto& cell, int index) { cell.LoadPassiveItem(part(index), design(index)); });
    FillEach<AccessoryDetail_Preview>([&](auto& cell, int index) { cell.LoadPreviewData(part(index), design(index)); });
    FillEach<MarketAccessoryInfo>([&](auto& card, int index) { card.SetupData(part(index)); });
}

void FillCars(const List<Shared<AccessoryData>>& parts, const Shared<CarData>& car, const Shared<Car>& design) {
    const auto stats = TUtilitis::GetCarIndexExtend(car, parts, true);
    const auto blueprint = New<BlueprintDataObject>(design, DataManagerStatic::PlayerData());
    blueprint->FragmentProgress.first = blueprint->FragmentProgress.second * 2 / 3;
    auto items = List<CarCombatItemData>::New();
    items.Add({.CombatItemType = CombatItemType::Rocket, .Level = {5, 5}});
    items.Add({.CombatItemType = CombatItemType::Mine, .Level = {2, 5}});

    FillEach<CarCombatItemSpawner>([&](auto& cell, int) { cell.SetupData(car, parts, false); });
    FillEach<UpgradeCombatItemSpawner>([&](auto& cell, int) { cell.SetupCarSkill(car, parts); });
    FillEach<UpgradeCarIndexElement>([&](auto& row, int index) {
        row.SetupData(row.GetCarIndex(*stats), static_cast<float>(index - 1), row.GetCarMaxIndex(car), false);
    });
    FillEach<UpgradeCarPayload>([&](auto& cell, int) { cell.UpdatePayloadCapacity(car, parts, true); });
    FillEach<PopupCarStatusInfo>([&](auto& popup, int) { popup.SetupDataExtend(car->InstanceID, parts); });
    FillEach<CarSlotElement>([&](auto& cell, int index) {
        const auto slot = design->SlotCarParts[index % design->SlotCarParts.Count()]->Type;
        const auto worn = parts.Find([&](const auto& part) { return part->Type == slot; });
        cell.SetupDataOtherPlayer({.Type = slot, .AccessoryData = index % 3 == 0 ? nullptr : worn},
                                  static_cast<AccessoryViewState>(index % 2), car);
    });
    FillEach<MarketDetailCarSlotPart>(
        [&](auto& cell, int index) { cell.SetupData({.Type = design->SlotCarParts[index]->Type}, car); });
    FillEach<CarDetail_AccessoryGroup>([&](auto& cell, int) { cell.LoadCarData(blueprint); });
    FillEach<Inventory_Blueprint>([&](auto& cells, int) {
        const auto other = New<BlueprintDataObject>(ConfigData::GetCarById(103), DataManagerStatic::PlayerData());
        const auto ready = New<BlueprintDataObject>(design, DataManagerStatic::PlayerData());
        ready->FragmentProgress.first = ready->FragmentProgress.second;
        cells.LoadBlueprintData({{1, {blueprint, ready}}, {2, {other}}});
    });
    FillEach<Inventory_PopupFilter>([&](auto& filter, int) { filter.OnLoadingFilterItem(); });
    FillEach<CarDetail_Skill>([&](auto& cell, int) { cell.LoadSkillData(blueprint->SkillData); });
    FillEach<CarDetail_Stats>([&](auto& cell, int) { cell.LoadCarData(blueprint); });
    FillEach<CarDetail_Items>([&](auto& cell, int) { cell.LoadCarItemData(items); });
    FillEach<StatItem_Single>([&](auto& cell, int) { cell.LoadStatData(Vector2D{152.5f, 220}); });
    FillEach<ClassCarType>([&](auto& cell, int) { cell.LoadTierData(design->TierId); });
}

void FillItems(int carId) {
    const auto design = ConfigData::GetCarById(carId);
    const auto car = CarHelper::GenerateCarDataByCarID(carId);
    car->Level = 4;
    const auto parts = PartsOf(*design);
    FillAccessories(parts, car);
    FillCars(parts, car, design);
}

const CommandSet itemCommands{
    {"fill-items", "CAR", "fill the cells, rows and panels in the scene with a car of that design and its parts",
     [](Driver&, Words& words) { FillItems(static_cast<int>(words.Number())); }},
};

}  // namespace
}  // namespace driver
