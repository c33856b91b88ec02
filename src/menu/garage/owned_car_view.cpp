#include "menu/garage/owned_car_view.h"

#include "data/display/icon_keys.h"
#include "data/records/workshop/workshop_messages.h"
#include "engine/core/describe.h"
#include "menu/garage/events.h"
#include "menu/garage/garage_owner_panel.h"
#include "menu/shared/events/accessory_events.h"
#include "menu/shared/events/mark_events.h"
#include "menu/shared/items/car_checks.h"
#include "menu/shared/marks/customize_notify_control.h"
#include "menu/stand/events.h"
#include "net/store/garage/cars.h"
#include "services/events/store_events.h"

namespace menu {

DESCRIBE(OwnedCarView, FIELD(equipSign), FIELD(notifyGO), FIELD(carDataItem), FIELD(carCombatItemSpawner),
         FIELD(carItemView));

void OwnedCarView::WhenCreated() {
    EventManager::OnGarageSelectChangeViewState +=
        Bind(this, [this](CarGarageViewState state) { carItemView->ChangeStateView(state, false); });
    EventManager::OnEquipCarDone += Bind(this, [this](String) {
        if (CarData) OnEquipCarDone();
    });

    EventManager::OnUpgradeCarSuccess += Bind(this, [this](Shared<data::CarData> car) { Follow(car->InstanceID); });
    EventManager::OnEquipAccessorySuccessDone +=
        Bind(this, [this](Shared<AccessoryData>, String carInstanceId) { Follow(carInstanceId); });
    EventManager::OnUnEquipAccessoryDone +=
        Bind(this, [this](AccessoryType, String carInstanceId) { Follow(carInstanceId); });
    EventManager::BuyAccessoryGuideDone += Bind(this, [this](Shared<BuyAccessoryGuideResponse> response) {
        if (response->AccessoryData) Follow(response->AccessoryData->carDataEquipId);
    });
    EventManager::ReloadScreenShotImg += Bind(this, [this](String key) {
        if (CarData && key == TUtilitis::GetCarImageKey(CarData)) carDataItem->SetupIcon();
    });

    EventManager::CheckNotifyNewAccessory += Bind(this, &OwnedCarView::CheckNotifyNewAccessory);
    EventManager::OnCarCustomizeNotifyChange += Bind(this, [this](int) { CheckNotifyNewAccessory(); });
}

void OwnedCarView::Show(Shared<data::CarData> car) {
    if (!car) return;

    CarData = std::move(car);
    SetupItemInfo();
    CheckNotifyNewAccessory();
    carItemView->ChangeStateView(GarageOwnerPanel::CurrentState(), true);
}

void OwnedCarView::SetupItemInfo() {
    equipSign->SetActive(IsEquipped());
    carDataItem->SetupData(CarData);
    carCombatItemSpawner->SetupData(CarData, false);
}

void OwnedCarView::CheckNotifyNewAccessory() {
    if (CarData)
        notifyGO->SetActive(CustomizeNotifyControl::Instance()->CheckCarNotify(CarData->Id) ||
                            GarageUtilities::CheckNotifyCarData(CarData));
}

/// Something about a car has changed, and perhaps its record.
void OwnedCarView::Follow(const String& carInstanceId) {
    if (!CarData || CarData->InstanceID != carInstanceId) return;
    if (const auto car = DataManagerStatic::GetCarDataById(carInstanceId)) CarData = car;
    SetupItemInfo();
}

bool OwnedCarView::IsEquipped() const {
    return DataManagerStatic::IsCarEquipped(CarData->InstanceID);
}

}  // namespace menu
