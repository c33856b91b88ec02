/*
 * Fills a popup with a given car's names, sheet and payload text, and lets other code close it
 * through the HidePopupCarDetail event. ShowPopupCarDetailLayer opens the layer and passes the
 * data on to SetupData. The event is subscribed to from creation to destruction.
 */
#include "menu/shared/item_popups/popup_car_detail_layer.h"

#include "data/config/car_queries.h"
#include "data/display/item_facts.h"
#include "engine/core/describe.h"
#include "services/events/screen_events.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(PopupCarDetailLayer, FIELD(carNameTxt), FIELD(carSubNameTxt), FIELD(_sheet), FIELD(_carPayloadText),
         METHOD(HidePopup));

void PopupCarDetailLayer::WhenCreated() {
    LayerBase::WhenCreated();
    EventManager::HidePopupCarDetail += Bind(this, &PopupCarDetailLayer::HidePopup);
}

void PopupCarDetailLayer::WhenDestroyed() {
    EventManager::HidePopupCarDetail -= Bind(this, &PopupCarDetailLayer::HidePopup);
}

void PopupCarDetailLayer::SetupData(const PopupCarDetailData& popupCarDetailData) {
    const auto car = popupCarDetailData.CarData;
    if (!car) return;

    carNameTxt->SetText(QuorUtils::GetCarName(car));
    carSubNameTxt->SetText(car->SubName);
    // An empty sub name hides the whole text object; the next car that has one brings it back.
    carSubNameTxt->GetObject()->SetActive(!car->SubName.IsNullOrEmpty());
    _sheet->SetupData(car, true);
    // The load is a fixed zero, so a capacity of 8 reads "0/8".
    _carPayloadText->SetText("0/" + std::to_string(ConfigData::GetCarPayloadCapacity(car)));
}

void PopupCarDetailLayer::HidePopup() {
    CloseLayer(LayerType::PopupCarDetailLayer);
}

Task<> ShowPopupCarDetailLayer(PopupCarDetailData carDetailData, Action<> onDone) {
    return OpenLayer<PopupCarDetailLayer>(
        ShowLayerData::NormalPopup(LayerType::PopupCarDetailLayer),
        [carDetailData](PopupCarDetailLayer& popup) { popup.SetupData(carDetailData); }, std::move(onDone));
}

}  // namespace menu
