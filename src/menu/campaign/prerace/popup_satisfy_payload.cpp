/*
 * Sets the load of a car against its capacity and carries out what the player chooses to do about
 * it. InitLayer has to run first, since it stores the car and the action that the two choices take
 * up. Both choices close the popup before they act: one then runs the stored action, the other
 * raises an event with the heaviest accessory that the car wears.
 */
#include "menu/campaign/prerace/popup_satisfy_payload.h"

#include "data/config/car_queries.h"
#include "data/records/accessories/accessory_data.h"
#include "data/rules/cars/car_stats.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "menu/campaign/open.h"
#include "menu/shared/events/car_events.h"
#include "net/store/garage/accessories.h"
#include "ui/layers/open_layer.h"

namespace menu {
namespace {

struct FittedAccessory {
    AccessoryType Type = AccessoryType::None;
    Shared<AccessoryData> Accessory;
};

/// The heaviest accessory on the car; of several that weigh the same, the last.
FittedAccessory HeaviestOn(const CarData& car) {
    FittedAccessory heaviest;
    int most = 0;
    for (const auto& [type, accessory] : DataManagerStatic::GetAccessoryDataEquipByCar(car.InstanceID)) {
        const int load = ConfigData::GetAccessoryPayloadCapacity(accessory);
        // Equal loads pass, which is how the last of them wins: 5, 8, 8 ends on the second 8. As
        // the search starts from 0, an accessory that weighs nothing can still be chosen.
        if (load < most) continue;
        most = load;
        heaviest = {type, accessory};
    }
    return heaviest;
}

}  // namespace

DESCRIBE(PopupSatisfyPayload, FIELD(overloadTxt), METHOD(CloseLayer), METHOD(HandleContinueButton),
         METHOD(HandleChangeAccessoryButton));

void PopupSatisfyPayload::InitLayer(Shared<CarData> carData, Action<> confirmAction) {
    _carData = carData;
    _continueAction = std::move(confirmAction);
    const int load =
        TUtilitis::CalculateTotalPayload(DataManagerStatic::GetListAccessoryEquipOnCar(carData->InstanceID));
    overloadTxt->SetText(fmt::format("{}/{}", load, ConfigData::GetCarPayloadCapacity(carData)));
}

void PopupSatisfyPayload::CloseLayer() {
    CloseTopLayer();
}

Task<> PopupSatisfyPayload::HandleContinueButton() {
    // From here on the action is a local of the coroutine, so nothing below reads the popup's
    // members once it has closed.
    const auto goOn = std::exchange(_continueAction, {});  // A second tap finds nothing to do.
    co_await CloseTopLayer();
    co_await NextFrame();
    goOn();
}

Task<> PopupSatisfyPayload::HandleChangeAccessoryButton() {
    // Copied before the close for the same reason.
    const auto car = _carData;
    co_await CloseTopLayer();
    if (!car) co_return;

    const auto heaviest = HeaviestOn(*car);
    // The type is still None when the car wears nothing. The popup then just closes.
    if (heaviest.Type != AccessoryType::None)
        EventManager::OnTurningCarAccessory.CallIfSet(heaviest.Type, heaviest.Accessory);
}

Task<> ShowPopupSatisfyPayloadLayer(Shared<CarData> car, Action<> confirmAction, Action<> onDone) {
    return OpenLayer<PopupSatisfyPayload>(
        ShowLayerData::NormalPopup(LayerType::PopupSatisfyPayload),
        [=](PopupSatisfyPayload& popup) { popup.InitLayer(car, confirmAction); }, std::move(onDone));
}

}  // namespace menu
