/*
 * Runs the filter popup on two values: the one that the toggles are editing and the one last
 * applied. Toggle events change only the edited value, and applying copies it over and announces
 * it. Opening fills the cells first and then sets the toggles from the applied value, so choices
 * that were never applied are dropped.
 */
#include "menu/shared/filters/inventory_popup_filter.h"

#include "data/config/car_queries.h"
#include "data/config/combat_queries.h"
#include "engine/core/describe.h"
#include "menu/shared/events/filter_events.h"
#include "net/store/garage/accessories.h"

namespace menu {

DESCRIBE(Inventory_PopupFilter, FIELD(_filterCarOwned), FIELD(_filterCarContainer), FIELD(_filterCarSection),
         FIELD(_filterCombatItem), FIELD(_filterItemTypeContainer), FIELD(_carCombatItemIconSO), FIELD(_resetButton),
         METHOD(OnApplyFilterAccessory), METHOD(ResetFilterValue), METHOD(Close));

void Inventory_PopupFilter::WhenCreated() {
    _filterCarTypePool = {_filterCarOwned, _filterCarContainer};
    _filterItemTypePool = {_filterCombatItem, _filterItemTypeContainer};
    EventManager::OnSelectFilterType += Bind(this, &Inventory_PopupFilter::OnSelectFilterType);
}

void Inventory_PopupFilter::WhenDestroyed() {
    EventManager::OnSelectFilterType -= Bind(this, &Inventory_PopupFilter::OnSelectFilterType);
}

void Inventory_PopupFilter::OnLoadingFilterItem() {
    GetObject()->SetActive(true);
    LoadCombatItems();
    LoadCars();
    // The toggles follow, and through them the value that is being edited.
    EventManager::OnActiveFilterSaved.Raise(ApplyFilterValue());
    // Has to come after the event above, in which car cells hide themselves when no car type is
    // chosen.
    if (!_applyFilterValue->CheckFilterListNullByType(FilterType::CarType)) EventManager::OnUnselectAllCarType.Raise();
    // A chosen value without a cell on screen has no toggle to report it, so the edited value is
    // copied outright. Being a copy, it can be edited without touching the applied one.
    _currentFilterValue = ApplyFilterValue();
    SetActiveResetButtonState(*_applyFilterValue);
}

void Inventory_PopupFilter::LoadCombatItems() {
    _filterItemTypePool.BeginSetup();
    for (const auto& item : ConfigData::GetCombatItemInfos())
        _filterItemTypePool.Get()->LoadCombatItemTypeData(item->Id, _carCombatItemIconSO->GetIconSource(item->Id));
    _filterItemTypePool.EndSetup();
}

void Inventory_PopupFilter::LoadCars() {
    auto cars = DataManagerStatic::GetListCarOnAccessory();
    SortCarSelectedByCarType(cars);
    _filterCarSection->SetActive(!cars.IsEmpty());
    // Cells left over keep the ID 0 and stay hidden when all cars are shown again. With five cells
    // and three cars, two remain forgotten.
    for (const auto& cell : _filterCarTypePool.Holder()) cell->Forget();
    _filterCarTypePool.BeginSetup();
    for (const int id : cars) _filterCarTypePool.Get()->SetCarData(ConfigData::GetCarById(id));
    _filterCarTypePool.EndSetup();
}

void Inventory_PopupFilter::SortCarSelectedByCarType(List<int>& carSelect) {
    // Sorts by type first and by ID within a type. Cars 7 and 5 of type 1 and car 3 of type 2 come
    // out as 5, 7, 3.
    carSelect = carSelect.OrderBy([](int id) { return std::pair(ConfigData::GetCarTypeById(id), id); });
}

void Inventory_PopupFilter::OnSelectFilterType(FilterType filterType, int valueByType, bool isOn) {
    _currentFilterValue->OnToggleValueChangeOnListFilter(filterType, valueByType, isOn);
    SetActiveResetButtonState(*_currentFilterValue);
}

void Inventory_PopupFilter::SetActiveResetButtonState(const FilterValue& filterValue) {
    _resetButton->SetInteractable(filterValue.CheckAnyChangeOnFilter());
}

void Inventory_PopupFilter::ResetFilterValue() {
    // Replaced before the event, so that the toggles going off report to the new value. A car type
    // going off also makes the hidden cars show again. The applied value stays as it is until the
    // player applies.
    _currentFilterValue = New<FilterValue>();
    EventManager::OnResetFilterType.Raise();
    SetActiveResetButtonState(*_currentFilterValue);
}

void Inventory_PopupFilter::OnApplyFilterAccessory() {
    _applyFilterValue = CurrentFilterValue();
    // Listeners get a copy of their own, so nothing they do to it changes the applied filter.
    EventManager::OnApplyFilterAccessory.Raise(ApplyFilterValue());
}

}  // namespace menu
