#include "menu/workshop/accessory_list.h"

#include <tuple>

#include "engine/core/describe.h"
#include "menu/shared/locks/lock_tab.h"
#include "menu/workshop/events.h"
#include "menu/workshop/fuse_ingredients.h"
#include "menu/workshop/workshop_layer.h"
#include "menu/workshop/workshop_tracking.h"
#include "net/store/garage/accessories.h"
#include "services/events/store_events.h"

namespace menu {
namespace {

using Entry = Shared<WSAccessoryData>;
using Entries = WSAccessoryScrollData::Entries;

void SortByDesign(Entries& entries) {
    entries.Sort([](const Entry& a, const Entry& b) {
        return std::tuple(a->Accessory->Id, a->AccessoryData->combatItemId) <
               std::tuple(b->Accessory->Id, b->AccessoryData->combatItemId);
    });
}

FuseFilterType FilterFor(Quality quality) {
    return static_cast<FuseFilterType>(quality);
}

/// Within a quality it stays by design, whichever quality comes first.
void SortByRarity(Entries& entries, bool isAscending) {
    SortByDesign(entries);
    entries.Sort([=](const Entry& a, const Entry& b) {
        return isAscending ? a->Accessory->Quality < b->Accessory->Quality
                           : a->Accessory->Quality > b->Accessory->Quality;
    });
}

}  // namespace

DESCRIBE_ENUM(FuseFilterType, RarityAZ, RarityZA, CommonOnly, RareOnly, EpicOny, LegendaryOnly);
DESCRIBE(WSAccessoryScrollData, FIELD(dynamicScrollViewData), FIELD(wsAccessoryItemPF), FIELD(addAccessoryButtonPF),
         FIELD(emptyStateGO));
DESCRIBE(FilterTabToggle, FIELD(Type), FIELD(Toggle));
DESCRIBE(WSAccessoryDataPanel, FIELD(workShopLayer), FIELD(accessoryScrollData), FIELD(ingredientSlots),
         FIELD(filterTabToggles), FIELD(filterBoard), METHOD(OnFilterButtonCLick), METHOD(OnFilterDimButtonCLick));

bool CanBeIngredient(const AccessoryData& accessory) {
    return !accessory.isLocked && accessory.carDataEquipId.IsNullOrEmpty();
}

void WSAccessoryScrollData::SetupData(Entries entries, FuseFilterType filter) {
    _allData = entries;
    OnFilterAccessory(filter);
}

void WSAccessoryScrollData::AddData(const Entries& entries) {
    _allData.AddRange(entries);
    OnFilterAccessory(_currentFilter);
}

void WSAccessoryScrollData::OnFilterAccessory(FuseFilterType filter) {
    _currentFilter = filter;
    if (filter >= FuseFilterType::CommonOnly) return ReloadScroll(FilterAccessoryByType(static_cast<Quality>(filter)));

    SortByRarity(_allData, filter == FuseFilterType::RarityAZ);
    ReloadScroll(_allData);
}

Entries WSAccessoryScrollData::FilterAccessoryByType(Quality quality) const {
    auto entries = _allData.Where([=](const Entry& entry) { return entry->Accessory->Quality == quality; });
    SortByDesign(entries);
    return entries;
}

void WSAccessoryScrollData::ReloadScroll(const Entries& shown) {
    auto items = DynamicScrollViewData::ConvertToElementDatas(shown, wsAccessoryItemPF);
    if (LockTab::IsUnlocked(LockTab::Tab::Chest)) {
        items.Add(New<DynamicScrollViewPlaceHolder>(addAccessoryButtonPF));
    }
    emptyStateGO->SetActive(shown.IsEmpty());
    dynamicScrollViewData->ClearData();
    dynamicScrollViewData->JumpToTop();
    dynamicScrollViewData->AddRangeElements(items);
}

void WSAccessoryDataPanel::WhenCreated() {
    for (const auto& slot : ingredientSlots) {
        slot->OnSelect += Bind(this, &WSAccessoryDataPanel::OnSelectWSIngredientSlot);
        slot->OnQuickSelect += Bind(this, &WSAccessoryDataPanel::OnQuickSelectIngredientQuality);
    }
    for (const auto& filter : filterTabToggles)
        filter.Toggle->OnValueChanged += Bind(this, [this, type = filter.Type](bool isOn) {
            if (isOn) OnFilterTabClick(type);
        });
    EventManager::OnAddAccessoryDataSuccess += Bind(this, &WSAccessoryDataPanel::OnAddAccessoryDataSuccess);
}

void WSAccessoryDataPanel::WhenDestroyed() {
    EventManager::OnAddAccessoryDataSuccess -= Bind(this, &WSAccessoryDataPanel::OnAddAccessoryDataSuccess);
}

void WSAccessoryDataPanel::InitDataLayout() {
    filterBoard->SetActive(false);
    _filter = FuseFilterType::RarityAZ;
    ReloadData();
}

void WSAccessoryDataPanel::ReloadData() {
    accessoryScrollData->SetupData(EntriesOf(DataManagerStatic::AccessoryDataOwnerList()), _filter);
    ShowFiltered(_filter);
    ResetQuickSelectAmount();
}

Entries WSAccessoryDataPanel::EntriesOf(const List<Shared<AccessoryData>>& accessories) {
    auto entries = Entries::New();
    for (const auto& accessory : accessories) {
        if (const auto design = DesignOfAccessory(accessory))
            entries.Add(New<WSAccessoryData>({this, accessory, design}));
    }
    return entries;
}

void WSAccessoryDataPanel::ResetQuickSelectAmount() {
    const auto& selection = workShopLayer->Selection();
    for (const auto& slot : ingredientSlots) {
        const auto quality = slot->Quality();
        const bool hasAny = !selection.IngredientByQuality(quality).IsEmpty();
        slot->SetupLayoutData(selection, FilterFor(quality) == _filter, hasAny && UsefulIngredients(quality).IsEmpty());
    }
}

void WSAccessoryDataPanel::OnSelectWSIngredientSlot(Quality quality) {
    const auto filter = FilterFor(quality);
    ShowFiltered(_filter == filter ? FuseFilterType::RarityAZ : filter);
}

List<Shared<AccessoryData>> WSAccessoryDataPanel::UsefulIngredients(Quality quality) const {
    const auto& selection = workShopLayer->Selection();
    auto taken = List<Shared<AccessoryData>>::New();
    for (const auto& entry : accessoryScrollData->FilterAccessoryByType(quality)) {
        const auto& accessory = entry->AccessoryData;
        if (selection.StateOf(*accessory) != WSAccessoryState::None || !CanBeIngredient(*accessory)) continue;
        // A fusion needs one, whatever the chance is without it.
        const bool isFirst = taken.IsEmpty() && selection.Ingredients().IsEmpty();
        if (!isFirst && selection.Chance(taken).IsFull()) break;
        taken.Add(accessory);
    }
    return taken;
}

void WSAccessoryDataPanel::OnQuickSelectIngredientQuality(Quality quality) {
    const auto& selection = workShopLayer->Selection();
    if (!selection.HasMain() || selection.IsMainLegendary()) return;

    const auto taken = UsefulIngredients(quality);
    if (taken.IsEmpty()) {
        EventManager::OnQuickRemoveIngredientQuality.Raise(quality);
    } else {
        EventManager::OnQuickSelectIngredientQuality.Raise(quality, taken);
    }
    ShowFiltered(FilterFor(quality));
}

void WSAccessoryDataPanel::ShowFiltered(FuseFilterType filter) {
    for (const auto& each : filterTabToggles) each.Toggle->SetIsOnWithoutNotify(each.Type == filter);
    if (_filter == filter) return;

    _filter = filter;
    accessoryScrollData->OnFilterAccessory(filter);
    ResetQuickSelectAmount();
}

void WSAccessoryDataPanel::OnFilterTabClick(FuseFilterType type) {
    ShowFiltered(type);
    filterBoard->SetActive(false);
}

void WSAccessoryDataPanel::OnFilterButtonCLick() {
    WorkShopUtility::TrackingWSEvent("ui_workshop_sort");
    filterBoard->SetActive(!filterBoard->IsActiveSelf());
}

void WSAccessoryDataPanel::OnAddAccessoryDataSuccess(List<Shared<AccessoryData>> added) {
    if (added.IsEmpty()) return;

    accessoryScrollData->AddData(EntriesOf(added));
    ResetQuickSelectAmount();
}

}  // namespace menu
