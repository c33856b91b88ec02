#include "menu/garage/car_garage_pack_item.h"

#include "engine/core/describe.h"
#include "menu/garage/events.h"
#include "menu/garage/garage_pack_panel.h"
#include "menu/shared/bundles/missing_bundles.h"
#include "menu/shared/item_popups/open.h"

namespace menu {

DESCRIBE(CarGaragePackItem, FIELD(carDataItem), FIELD(carCombatItemSpawner), FIELD(carPackItemView), FIELD(_offer),
         FIELD(descriptionItem), METHOD(OnShowCarPackInfo));

void CarGaragePackItem::WhenCreated() {
    EventManager::OnGaragePackChangeViewState +=
        Bind(this, [this](CarGarageViewState state) { carPackItemView->ChangeStateView(state, false); });
}

void CarGaragePackItem::WhenStarted() {
    if (const auto bubble = EventManager::GetPopupDescriptionPackPanel.CallIfSet())
        descriptionItem->RegisterPopup(bubble);
}

void CarGaragePackItem::LoadData(const std::any& data) {
    const auto pack = std::any_cast<Shared<CarPack>>(data);
    carDataItem->SetupData(pack->CarData);
    carCombatItemSpawner->SetupData(pack->CarData, false);
    _offer->SetupButton(pack);
    carPackItemView->ChangeStateView(GaragePackPanel::CurrentState(), true);
}

void CarGaragePackItem::OnShowCarPackInfo() {
    const auto pack = _offer->CarPack;
    TrackingBuyCarPack(pack->CarData->Id);
    if (!OfferDownload(MissingBundlesOfCar(pack->CarData->Id), Bind(this, &CarGaragePackItem::OnShowCarPackInfo)))
        ShowPopupCarPackInfoLayer(pack, false);
}

}  // namespace menu
