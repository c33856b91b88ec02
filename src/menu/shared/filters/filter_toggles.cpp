/*
 * Connects the toggles of the accessory filter to the event bus. A change of a toggle goes out
 * with its kind and value, and events for a reset or an applied filter set the toggle in return.
 * The base class does this through the virtual Kind and Value, so subclasses add little more than
 * their own value and look. Car toggles also show or hide themselves by the chosen car types.
 */
#include "menu/shared/filters/filter_toggles.h"

#include "data/display/icon_keys.h"
#include "data/display/names.h"
#include "engine/core/describe.h"
#include "menu/shared/events/filter_events.h"
#include "ui/icons/item_pictures.h"

namespace menu {

DESCRIBE(FilterTypeBase, FIELD(_toggle));
DESCRIBE(FilterQualityType, FIELD(_quality), FIELD(_accessoryQualityDisplaySO), FIELD(_qualityBackground),
         FIELD(_qualityText));
DESCRIBE(FilterCombatItem, FIELD(_itemTypeIcon));
DESCRIBE(CarOwned, FIELD(_carIcon));
DESCRIBE(FilterCarType, FIELD(_carType), FIELD(_carTypeText));

void FilterTypeBase::WhenCreated() {
    _toggle->OnValueChanged += Bind(this, &FilterTypeBase::OnSelectType);
    EventManager::OnResetFilterType += Bind(this, &FilterTypeBase::OnResetFilterType);
    EventManager::OnActiveFilterSaved += Bind(this, &FilterTypeBase::OnActiveFilterSaved);
}

// The bus outlasts any toggle, so the handlers added to it in WhenCreated have to come off here,
// or an event would reach a destroyed component.
void FilterTypeBase::WhenDestroyed() {
    EventManager::OnResetFilterType -= Bind(this, &FilterTypeBase::OnResetFilterType);
    EventManager::OnActiveFilterSaved -= Bind(this, &FilterTypeBase::OnActiveFilterSaved);
}

void FilterTypeBase::OnSelectType(bool isOn) {
    EventManager::OnSelectFilterType.Raise(Kind(), Value(), isOn);
}

void FilterTypeBase::OnActiveFilterSaved(Shared<FilterValue> filterValue) {
    // A toggle that changes here reports it through OnSelectType like a tap by the player, which
    // keeps the popup's edited value in step.
    _toggle->SetIsOn(filterValue->CheckHasKeyFilter(Kind(), Value()));
}

void FilterQualityType::WhenCreated() {
    FilterTypeBase::WhenCreated();
    _qualityText->SetText(TUtilitis::GetQualityTxt(_quality));
    _qualityBackground->SetSprite(_accessoryQualityDisplaySO->GetQualityDisplay(_quality).textBackGround);
}

void FilterCombatItem::LoadCombatItemTypeData(int combatItemID, Weak<Sprite> icon) {
    _combatItemId = combatItemID;
    _itemTypeIcon->SetSprite(icon);
}

void CarOwned::WhenCreated() {
    FilterTypeBase::WhenCreated();
    EventManager::OnFilterCarType += Bind(this, &CarOwned::OnFilterCarType);
    EventManager::OnUnselectAllCarType += Bind(this, &CarOwned::OnUnselectAllCarType);
}

void CarOwned::WhenDestroyed() {
    FilterTypeBase::WhenDestroyed();
    EventManager::OnFilterCarType -= Bind(this, &CarOwned::OnFilterCarType);
    EventManager::OnUnselectAllCarType -= Bind(this, &CarOwned::OnUnselectAllCarType);
}

void CarOwned::SetCarData(const Shared<Car>& car) {
    CarID = car->Id;
    // Kept for OnFilterCarType, which later decides by it whether the cell shows.
    CarType = car->Type;
    ui::ShowLatest(_carIcon, IconKeys::OfCar(*car), _iconLoad);
}

void CarOwned::OnActiveFilterSaved(Shared<FilterValue> filterValue) {
    FilterTypeBase::OnActiveFilterSaved(filterValue);
    // With no car type chosen the list is empty and this hides the cell. The popup therefore
    // raises OnUnselectAllCarType afterwards to bring the cars back.
    OnFilterCarType(filterValue->GetListItemByType(FilterType::CarType));
}

void CarOwned::OnFilterCarType(List<int> carTypes) {
    // An ID of 0 marks a spare cell, which stays hidden even if its leftover type is in the list.
    GetObject()->SetActive(CarID != 0 && carTypes.Contains(static_cast<int>(CarType)));
}

void FilterCarType::WhenCreated() {
    FilterTypeBase::WhenCreated();
    _carTypeText->SetText(TUtilitis::GetCarTypeTxt(_carType));
}

}  // namespace menu
