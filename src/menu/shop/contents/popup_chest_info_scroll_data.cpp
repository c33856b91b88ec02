/*
 * Builds the list of what a chest can give from its `GachaConfig` and the player's progress.
 * `InitChestData` works out each section's chance, makes a head and cells for those above zero,
 * lists them and then tells the heads and the stick. The place holders stay in `_sections` while a
 * section is folded, so unfolding lists the same ones again without working out the odds anew.
 * `AddFooter` and the taps on heads rely on an earlier `InitChestData`.
 */
#include "menu/shop/contents/popup_chest_info_scroll_data.h"

#include <algorithm>

#include "data/rules/chests/chest_odds.h"
#include "engine/core/describe.h"
#include "menu/shop/events.h"
#include "net/store/garage/cars.h"
#include "net/store/progress/campaign.h"

namespace menu {
namespace {

using PlaceHolder = DynamicScrollViewData::PlaceHolder;
using Template = Weak<DynamicScrollViewElement>;
using RatesByMap = Dictionary<int, Dictionary<int, float>>;

/// The table of the player's map, or else of the last map, if that is yet to come. In percent.
Dictionary<int, float> RatesOfPlayersMap(const RatesByMap& tables) {
    // The maps count from 0: three entries in the campaign give map 2, and an empty campaign is
    // held at 0 instead of -1.
    const int map = std::max(0, DataManagerStatic::CampaignProcess().Count() - 1);
    if (tables.ContainsKey(map)) return Rules::InPercent(tables[map]);

    const auto maps = tables.Keys().OrderBy([](int each) { return each; });
    // With tables for maps 0, 1 and 5, a player on map 3 gets that of map 5. On map 7 there is
    // none, since the last table lies behind the player.
    return !maps.IsEmpty() && maps.Last() > map ? Rules::InPercent(tables[maps.Last()]) : nullptr;
}

template <class Record>
PlaceHolder HolderOf(const Template& cell, Record record) {
    // The cell's `LoadData` casts back to a `Shared` of this very type, so the record passed in
    // has to be the one that the cell's class expects.
    return New<DynamicScrollViewPlaceHolder>(cell, New<Record>(std::move(record)));
}

void AddCars(List<PlaceHolder>& cells, const Template& cell, const GachaConfig& tables, float sectionRate) {
    const auto& withSpecialReward = tables.CarUnlockRateByMapForSpecialReward;
    // The special table replaces the usual one as a whole. If it has any map at all, the usual one
    // is not consulted, even when the special one lacks the player's map.
    const auto rates = RatesOfPlayersMap(withSpecialReward.IsEmpty() ? tables.CarUnlockRateByMap : withSpecialReward);
    for (const auto& [carId, rate] : rates)
        cells.Add(HolderOf(cell, ChestInfoCarItemData{.CarRate = sectionRate, .CarId = carId, .ItemRate = rate}));
}

/// An accessory is for one of the player's cars, or for one that the map has to offer.
void AddAccessories(List<PlaceHolder>& cells, const Template& cell, const GachaConfig& tables, float sectionRate) {
    auto carIds = RatesOfPlayersMap(tables.UnownedCarAccessoryUnlockRateByMap).Keys();
    for (const auto& car : DataManagerStatic::CarDataOwnerList()) {
        // An owned car may also be in the map's table. Without this check its id would stand twice
        // among the possible cars.
        if (!carIds.Contains(car->Id)) carIds.Add(car->Id);
    }
    Dictionary<AccessoryType, List<int>> carsByType;
    for (const int carId : carIds) {
        // A car without a table of accessories adds nothing. Only the types matter here, since the
        // chance is shared out evenly below.
        for (const auto& [type, rate] : tables.AccessoryUnlockRateByType.GetOrDefault(carId))
            carsByType.GetOrAdd(type).Add(carId);
    }
    for (const auto& [type, cars] : carsByType) {
        // Every type gets an equal share: four types give 25 each, which the cell shows as 10
        // percent in a section at 40. With no types the loop does not run, so nothing is divided
        // by zero.
        cells.Add(HolderOf(cell, ChestInfoAccessoryItemData{.AccessoryRate = sectionRate,
                                                            .AccessoryType = type,
                                                            .ItemRate = 100 / static_cast<float>(carsByType.Count()),
                                                            .CarPossibleIds = cars}));
    }
}

void AddBluePrints(List<PlaceHolder>& cells, const Template& cell, const GachaConfig& tables, float sectionRate) {
    for (const auto& [carId, rate] : RatesOfPlayersMap(tables.BlueprintUnlockRateOfCarByMap)) {
        cells.Add(HolderOf(cell, ChestInfoBluePrintItemData{.BluePrintRate = sectionRate,
                                                            .CarId = carId,
                                                            .ItemRate = rate,
                                                            .Amount = Rules::FragmentAmounts(tables)}));
    }
}

/// What the sections' heads say. A chest of one kind of thing gives it for certain.
Rules::ChestOdds SectionRates(const ChestData& chest) {
    switch (chest.ChestType) {
        case ChestInfoType::Car: return {.Car = 100};
        case ChestInfoType::Accessory: return {.Accessory = 100};
        // Only a free chest mixes kinds, so its chances come from its own tables. `GachaConfig`
        // must be set, here and in `MakeCells`.
        case ChestInfoType::FreeChest: return Rules::OddsOfKinds(*chest.ChestItem->GachaConfig);
        case ChestInfoType::None: break;
    }
    return {};
}

}  // namespace

DESCRIBE(PopupChestInfoScrollData, FIELD(dynamicScrollViewData), FIELD(tabCarElement), FIELD(tabAccessoryElement),
         FIELD(tabBluePrintElement), FIELD(rateCarElement), FIELD(rateAccessoryElement), FIELD(carItemElement),
         FIELD(accessoryElement), FIELD(bluePrintElement), FIELD(OnInitDataDone));

void PopupChestInfoScrollData::WhenCreated() {
    // The tap may come from a head in the list or from a copy at its edge; both raise the same
    // event.
    EventManager::OnChestInfoTabClick += Bind(this, &PopupChestInfoScrollData::OnChestInfoTabClick);
}

void PopupChestInfoScrollData::InitChestData(Shared<menu::ChestData> chest) {
    ChestData = std::move(chest);
    _footer = nullptr;
    const auto rates = SectionRates(*ChestData);
    // In the order of `ChestInfoTabType`, whose values index both this array and `_sections`.
    const std::array sectionRates{rates.Car, rates.Accessory, rates.Blueprint};
    for (const auto section : EnumValues<ChestInfoTabType>()) {
        const float rate = sectionRates.at(static_cast<std::size_t>(section));
        // Assigning a whole new section also clears the head and cells of the chest shown before.
        // A section without a chance still gets data for the events below, but no head, which is
        // how `ListSections` and the stick know to pass it over.
        SectionOf(section) = {.Data = New<ChestInfoTabData>({.ChestData = ChestData, .TabRate = rate})};
        if (rate > 0) MakeCells(section);
    }
    ListSections();
    dynamicScrollViewData->JumpToTop();

    // These come after the list is filled, and `OnInitDataDone` comes last, because the stick then
    // looks up the heads and their positions.
    EventManager::OnUpdateChestInfoCarTabData.Raise(SectionOf(ChestInfoTabType::Car).Data, true);
    EventManager::OnUpdateChestInfoAccessoryTabData.Raise(SectionOf(ChestInfoTabType::Accessory).Data, true);
    EventManager::OnUpdateChestInfoBluePrintTabData.Raise(SectionOf(ChestInfoTabType::BluePrint).Data, true);
    OnInitDataDone.Raise();
}

void PopupChestInfoScrollData::MakeCells(ChestInfoTabType type) {
    auto& section = SectionOf(type);
    const float rate = section.Data->TabRate;
    const auto& tables = *ChestData->ChestItem->GachaConfig;
    // The row of odds carries the chest and the section, not the rates, which the cell looks up
    // itself.
    const auto odds = [&](const Template& cell) { return HolderOf(cell, ChestTabRateData{ChestData, type}); };
    switch (type) {
        case ChestInfoTabType::Car:
            section.Head = New<DynamicScrollViewPlaceHolder>(tabCarElement, section.Data);
            // The cells are appended, so the section must be empty on entry; `InitChestData` sees
            // to that. The row of odds goes in last and therefore stands below the items.
            AddCars(section.Cells, carItemElement, tables, rate);
            section.Cells.Add(odds(rateCarElement));
            return;
        case ChestInfoTabType::Accessory:
            section.Head = New<DynamicScrollViewPlaceHolder>(tabAccessoryElement, section.Data);
            AddAccessories(section.Cells, accessoryElement, tables, rate);
            section.Cells.Add(odds(rateAccessoryElement));
            return;
        case ChestInfoTabType::BluePrint:
            section.Head = New<DynamicScrollViewPlaceHolder>(tabBluePrintElement, section.Data);
            // Blueprints have no row of odds by quality.
            AddBluePrints(section.Cells, bluePrintElement, tables, rate);
            return;
    }
}

void PopupChestInfoScrollData::ListSections() {
    // Rebuilt from nothing, as the cells of an unfolded section belong between two heads and not
    // at the end.
    dynamicScrollViewData->ClearData();
    List<PlaceHolder> listed;
    for (const auto& section : _sections) {
        if (!section.Head) continue;
        listed.Add(section.Head);
        // A folded section keeps its head, which is what the player taps to open it again.
        if (section.Data->IsOpen) listed.AddRange(section.Cells);
    }
    if (_footer) listed.Add(_footer);
    dynamicScrollViewData->AddRangeElements(listed);
}

void PopupChestInfoScrollData::AddFooter(PlaceHolder footer) {
    // Kept as well as added, so that `ListSections` can put it back at the end after an unfold.
    _footer = std::move(footer);
    dynamicScrollViewData->AddElement(_footer);
}

void PopupChestInfoScrollData::OnChestInfoTabClick(ChestInfoTabType type, bool isActive) {
    auto& section = SectionOf(type);
    // Set before listing, since `ListSections` reads it to decide whether the cells go in.
    section.Data->IsOpen = isActive;
    if (isActive) return ListSections();
    // Folding needs no rebuild: the cells are taken out by the hash codes of the same place
    // holders that were listed, and the rest keep their order.
    dynamicScrollViewData->RemoveRangeElement(section.Cells.Select(&DynamicScrollViewPlaceHolder::HashCode));
}

}  // namespace menu
