#include "menu/shared/rewards/details/popup_possible_car.h"

#include "engine/core/describe.h"
#include "menu/shared/rewards/open.h"
#include "net/store/garage/cars.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(PossibleCarItem, FIELD(carInfoItem), FIELD(checkEquipGO));
DESCRIBE(PopupPossibleCarLayer, FIELD(cars), METHOD(ClosePopup));

void PossibleCarItem::InitData(int carId) {
    carInfoItem->SetupData(carId);
    const auto equipped = DataManagerStatic::CarDataEquip();
    checkEquipGO->SetActive(equipped && equipped->Id == carId);
}

void PopupPossibleCarLayer::ClosePopup() {
    CloseLayer(LayerType::PopupPossibleCarLayer);
}

Task<> ShowPopupPossibleCar(PopupPossibleCarLayerData popupData, Action<> onDone) {
    return OpenLayer<PopupPossibleCarLayer>(
        ShowLayerData::NormalPopup(LayerType::PopupPossibleCarLayer),
        [popupData](PopupPossibleCarLayer& popup) { popup.InitLayerData(popupData.PossibleCars); }, std::move(onDone));
}

}  // namespace menu
