/*
 * Runs the cell of one accessory slot, from its setup through to selection and changes of
 * equipment. Setup stores the slot, car and design and works out the lock; SetupLayout then draws
 * from that state and is used again for later changes. Selection goes by way of a shared event: a
 * tap raises it, and the cells that listen compare its tab with their own type. Equipment events
 * are filtered by slot type and car before they reach Wear, which stores the accessory and
 * redraws.
 */
#include "menu/shared/items/cars/car_slot_element.h"

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/display/level_texts.h"
#include "data/records/workshop/workshop_messages.h"
#include "engine/core/describe.h"
#include "menu/shared/events/accessory_events.h"
#include "menu/shared/items/garage_tracking.h"
#include "net/store/garage/cars.h"
#include "ui/setters/safe_setters.h"

namespace menu {

DESCRIBE(CarSlotElement, FIELD(accessoryIconDefaultSO), FIELD(selectorRect), FIELD(selectButton), FIELD(itemInfoGO),
         FIELD(lockInfoGO), FIELD(iconDefaultImg), FIELD(levelCarLock), FIELD(emptyState), FIELD(iconDefaultImg2),
         FIELD(plusStateImg).Optional());
DESCRIBE(CarSlotElementSupporter, FIELD(itemState));

void CarSlotElement::WhenCreated() {
    selectButton->OnClick += Bind(this, &CarSlotElement::OnSelectCarSlot);
    EventManager::OnSelectCarSlotElement += Bind(this, &CarSlotElement::OnSelectCarSlotElement);
    EventManager::OnEquipAccessorySuccessDone += Bind(this, &CarSlotElement::TakeAccessory);
    // A purchase names its car only through the accessory's own equip id, so one that was bought
    // but not put on does not match a cell whose car has an id.
    EventManager::BuyAccessoryGuideDone += Bind(this, [this](Shared<BuyAccessoryGuideResponse> response) {
        if (response->AccessoryData) TakeAccessory(response->AccessoryData, response->AccessoryData->carDataEquipId);
    });
    // This event carries a slot type and a car but no accessory, so the cell matches on those two
    // and empties itself.
    EventManager::OnUnEquipAccessoryDone += Bind(this, [this](data::AccessoryType type, String carInstanceId) {
        if (type == Data.Type && carInstanceId == Data.CarInstanceId) Wear(nullptr);
    });
}

void CarSlotElement::SetupData(CarSlotElementData data, AccessoryViewState viewState, Shared<data::CarData> carData,
                               bool enablePlusSlotImg, ui::LayerType layerInit) {
    LayerTypeInit = layerInit;
    if (!carData) carData = DataManagerStatic::GetCarDataById(data.CarInstanceId);
    Setup(std::move(data), viewState, carData, enablePlusSlotImg);
}

void CarSlotElement::SetupDataOtherPlayer(CarSlotElementData data, AccessoryViewState viewState,
                                          Shared<data::CarData> carData) {
    Setup(std::move(data), viewState, std::move(carData), false);
}

void CarSlotElement::Setup(CarSlotElementData data, AccessoryViewState viewState, Shared<data::CarData> carData,
                           bool enablePlus) {
    const auto design = carData ? ConfigData::GetCarById(carData->Id) : nullptr;
    // Leaves before any of the slot's data is replaced, so the old slot, car and design stay
    // together.
    if (!design) return;

    Data = std::move(data);
    CarData = std::move(carData);
    CarConfig = design;
    // Reads the three fields set just above, so it has to follow them. The required level itself
    // is enough: with 10 required, 9 is locked and 10 is open. Later redraws reuse the result, so
    // a car that has levelled up needs a new setup.
    IsUnlocked = CarData->Level >= CarConfig->GetLevelUnlockSlot(Data.Type);
    // A new setup drops the selection; the cell is marked again by the next selection event.
    selectorRect->GetObject()->SetActive(false);
    selectButton->SetInteractable(true);
    ChangeViewState(viewState, enablePlus);
}

void CarSlotElement::ChangeViewState(AccessoryViewState viewState, bool enablePlusSlot) {
    _currentViewState = viewState;
    SetupLayout(enablePlusSlot);
}

void CarSlotElement::SetupLayout(bool enablePlusSlot) {
    if (!CarData) return;

    // Exactly one of the three states below is shown. The lock wins over content, so a locked slot
    // that holds an accessory still shows as locked.
    const bool isWorn = IsUnlocked && Data.AccessoryData;
    itemInfoGO->GetObject()->SetActive(isWorn);
    emptyState->SetActive(IsUnlocked && !Data.AccessoryData);
    lockInfoGO->SetActive(!IsUnlocked);
    QuorUtils::TrySetActive(plusStateImg, enablePlusSlot);
    // The default icons and the unlock level matter only to the empty and locked states, so a worn
    // slot stops here.
    if (isWorn) return itemInfoGO->SetupData(Data.AccessoryData, _currentViewState);

    const auto icon = accessoryIconDefaultSO->GetAccessoryIconDefaultByType(Data.Type).Sprite;
    QuorUtils::TrySetSprite(iconDefaultImg, icon);
    QuorUtils::TrySetSprite(iconDefaultImg2, icon);
    levelCarLock->SetText(QuorUtils::GetCarLevelLockTxt(CarConfig->GetLevelUnlockSlot(Data.Type)));
}

Shared<data::Accessory> CarSlotElement::Accessory() const {
    return Data.AccessoryData ? ConfigData::GetAccessoryById(Data.AccessoryData->itemId) : nullptr;
}

void CarSlotElement::OnSelectCarSlot() {
    if (LayerTypeInit == ui::LayerType::UpgradeCarLayer) {
        const auto slot = EnumName(Data.Type);
        TrackOnCarScreen("ui_garage_ownedcar_detail_car{0}_tapslot_" + slot,
                         "ui_mainmenu_prerace_map{0}_stage{1}_tapslot_" + slot, CarData->Id);
    }
    // The cell does not mark itself here but through the same event as the others. The cast needs
    // the slot types and the garage tabs to share their numbers.
    EventManager::OnSelectCarSlotElement.Raise(static_cast<GarageTurningTab>(Data.Type));
}

void CarSlotElement::OnSelectCarSlotElement(GarageTurningTab tab) {
    const bool isSelected = tab == static_cast<GarageTurningTab>(Data.Type);
    selectorRect->GetObject()->SetActive(isSelected);
    // The selected cell stops taking taps, so it cannot raise its own selection twice in a row.
    selectButton->SetInteractable(!isSelected);
}

// Only the selection handler goes. A tap still raises the event for others, and changes of
// equipment are still followed.
void CarSlotElement::RemoveClickHolder() {
    EventManager::OnSelectCarSlotElement -= Bind(this, &CarSlotElement::OnSelectCarSlotElement);
}

void CarSlotElement::TakeAccessory(Shared<data::AccessoryData> accessory, const String& carInstanceId) {
    const auto design = accessory ? ConfigData::GetAccessoryById(accessory->itemId) : nullptr;
    if (!design || design->Type != Data.Type || carInstanceId != Data.CarInstanceId) return;

    // An accessory that comes back without an equip id is no longer on a car, so it empties the
    // slot instead of filling it.
    Wear(accessory->carDataEquipId.IsNullOrEmpty() ? nullptr : accessory);
}

void CarSlotElement::Wear(Shared<data::AccessoryData> accessory) {
    Data.AccessoryData = std::move(accessory);
    SetupLayout(true);
}

}  // namespace menu
