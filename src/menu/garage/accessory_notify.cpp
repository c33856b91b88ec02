#include "menu/garage/accessory_notify.h"

#include "data/records/accessories/accessory_messages.h"
#include "engine/core/describe.h"
#include "menu/garage/events.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/accessory_operations.h"
#include "services/events/store_events.h"

namespace menu {

DESCRIBE(GarageAccessoryNotifyControl, FIELD(_notifyImage), FIELD(_accessoryTabToggles));

void GarageAccessoryNotifyControl::WhenCreated() {
    EventManager::OnUpdateAllTabToggleNotify.Set(Bind(this, &GarageAccessoryNotifyControl::LoadNotifyOnAllTab));
    EventManager::ConfirmAccessoryNew += Bind(this, &GarageAccessoryNotifyControl::ConfirmAccessoryNew);
    EventManager::OnLoadAccessoryTypeDefault += Bind(this, &GarageAccessoryNotifyControl::ChooseFirstTab);
    _notifyImage->SetEnabled(!DataManagerStatic::GetAllAccessoryNewByCar().IsEmpty());
}

void GarageAccessoryNotifyControl::WhenDestroyed() {
    EventManager::OnUpdateAllTabToggleNotify.Clear();
    EventManager::ConfirmAccessoryNew -= Bind(this, &GarageAccessoryNotifyControl::ConfirmAccessoryNew);
    EventManager::OnLoadAccessoryTypeDefault -= Bind(this, &GarageAccessoryNotifyControl::ChooseFirstTab);
}

void GarageAccessoryNotifyControl::LoadNotifyOnAllTab() {
    const auto newOnes = DataManagerStatic::GetAllAccessoryNewByType(true);
    bool hasNew = false;
    for (const auto& tab : _accessoryTabToggles) {
        const bool isLit = !newOnes.GetOrDefault(tab->AccessoryType()).IsEmpty();
        tab->UpdateAccessoryNotify(isLit);
        hasNew |= isLit;
    }
    _notifyImage->SetEnabled(hasNew);
    if (!hasNew) EventManager::OnReloadBottomBarNotify.Raise();
}

Task<> GarageAccessoryNotifyControl::ConfirmAccessoryNew(List<Shared<AccessoryData>> accessories) {
    if (accessories.IsEmpty()) co_return;

    const auto ids = accessories.Select([](const auto& accessory) { return accessory->instanceId; });
    co_await DataManagerStatic::ConfirmAccessoryDatas(New<ConfirmAccessoriesRequest>({.accessoryIds = ids}));
    if (IsAlive()) LoadNotifyOnAllTab();
}

}  // namespace menu
