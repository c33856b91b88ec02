/*
 * Fills a popup for a car pack with the car's type, name, sheet, payload and, where allowed, its
 * offer, and leads on to details of its skill and combat items. SetupData keeps the pack, its car
 * and the configured car found by id. Both info handlers read that configured car, so they need a
 * completed SetupData. A tapped PopupCarPackCombatItem finds the layer among its parents and hands
 * it the item to show.
 */
#include "menu/shared/item_popups/popup_car_pack_info_layer.h"

#include "common/text/ui_text_content.h"
#include "data/config/car_queries.h"
#include "engine/core/describe.h"
#include "menu/shared/items/abilities/popup_skill_info.h"
#include "menu/shared/items/garage_tracking.h"
#include "ui/layers/menu_place.h"

namespace menu {
namespace {

void TrackInGarage(const std::string& key) {
    // The keys passed in all name the garage, so nothing is sent while another screen is current.
    if (MenuPlace::Now().Screen == LayerType::GarageLayer) GarageUtilities::TrackingGarageEvent(key);
}

}  // namespace

DESCRIBE(CarPayloadInfoItem, FIELD(payloadCapacityGO), FIELD(payloadCapacityTxt), FIELD(payloadDescription),
         METHOD(HandleClickPayloadCapacity));
DESCRIBE(PopupCarPackInfoLayer, FIELD(carNameTxt), FIELD(carSubNameTxt), FIELD(_sheet), FIELD(carPayloadInfoItem),
         FIELD(_offer), FIELD(_prices), FIELD(closeButton), METHOD(ClosePopup), METHOD(CombatSkillInfoBtn));
DESCRIBE(PopupCarPackCombatItem, FIELD(combatItemElement), METHOD(OnMainButtonClick));

void CarPayloadInfoItem::UpdatePayloadCapacity(const Shared<CarData>& carData) {
    // A missing car counts as capacity 0, which hides the object. A capacity of 6 reads "0/6".
    const int capacity = carData ? ConfigData::GetCarPayloadCapacity(carData) : 0;
    payloadCapacityGO->SetActive(capacity != 0);
    payloadCapacityTxt->SetText("0/" + std::to_string(capacity));
}

void CarPayloadInfoItem::HandleClickPayloadCapacity() {
    payloadDescription->ShowDescription(UITextContent::GetI2("Items/Payload"));
}

void PopupCarPackInfoLayer::SetupData(const PopupCarPackInfoData& layerData) {
    if (!layerData.CarPack) return;

    CarPack = layerData.CarPack;
    CarData = CarPack->CarData;
    CarInfo = ConfigData::GetCarById(CarData->Id);
    carNameTxt->SetText(TUtilitis::GetCarTypeTxt(CarInfo->Type));
    carSubNameTxt->SetText(CarInfo->Name);
    _sheet->SetupData(CarData, false);
    carPayloadInfoItem->UpdatePayloadCapacity(CarData);

    // A pack with id 0 loses its prices but keeps the close button, while HideAllButton removes
    // both.
    const bool isOnSale = CarPack->Id != 0 && !layerData.HideAllButton;
    closeButton->SetActive(!layerData.HideAllButton);
    _prices->SetActive(isOnSale);
    if (isOnSale) _offer->SetupButton(CarPack);
}

void PopupCarPackInfoLayer::CombatSkillInfoBtn() {
    TrackInGarage(fmt::format("ui_garage_buycar_detail_car{}_skill", CarInfo->Id));
    OnShowCarCombatSkillInfo(CarData, false);
}

void PopupCarPackInfoLayer::OnShowCombatItemInfo(const Shared<CombatItemLevel>& combatItemLevel) {
    if (!combatItemLevel) return;

    TrackInGarage(fmt::format("ui_garage_buycar_detail_car{}_item", CarInfo->Id));
    // The qualifier picks the free function; without it the name would resolve to this
    // one-argument member.
    menu::OnShowCombatItemInfo(combatItemLevel, false);
}

void PopupCarPackCombatItem::OnMainButtonClick() {
    GetObject()->FindInParents<PopupCarPackInfoLayer>()->OnShowCombatItemInfo(combatItemElement->Data);
}

Task<> ShowPopupCarPackInfoLayer(Shared<CarPack> carPack, bool isHideAllButton, Action<> onDone) {
    const PopupCarPackInfoData shown{std::move(carPack), isHideAllButton};
    return OpenLayer<PopupCarPackInfoLayer>(
        ShowLayerData::NormalPopup(LayerType::PopupCarPackInfoLayer),
        [shown](PopupCarPackInfoLayer& popup) { popup.SetupData(shown); }, std::move(onDone));
}

}  // namespace menu
