/*
 * Shows how much of a car's payload capacity its accessories use, as a text and a bar that change
 * colour once the load exceeds the limit. The public methods differ in where the accessories come
 * from: the store, the caller, or the store with one slot replaced. They all end in Draw, which
 * needs a capacity above zero. The last car given is remembered, and previews are worked out
 * against it.
 */
#include "menu/shared/items/cars/car_payload.h"

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/rules/cars/car_stats.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/shared/events/accessory_events.h"
#include "menu/shared/items/accessories/accessory_guide_item.h"
#include "net/store/garage/accessories.h"

namespace menu {

DESCRIBE(UpgradeCarPayload, FIELD(payloadCapacityGO), FIELD(payloadCapacityTxt), FIELD(payloadCapacityImg),
         FIELD(payloadCapacityImg2).Optional(), FIELD(payloadCapacityBtn), FIELD(payloadDescriptionGO),
         FIELD(normalColorTxt), FIELD(overColorTxt), FIELD(normalColorBg), FIELD(overColorBg), FIELD(normalColorBg2),
         FIELD(overColorBg2));

void UpgradeCarPayload::WhenCreated() {
    payloadCapacityBtn->OnClick += Bind(this, &UpgradeCarPayload::HandleClickPayloadCapacity);
    payloadDescriptionGO->Register(payloadCapacityBtn);
    EventManager::OnSelectAccessoryGuideItem += Bind(this, &UpgradeCarPayload::PreviewGuide);
}

void UpgradeCarPayload::WhenDestroyed() {
    // The event belongs to EventManager and not to this component, so the handler is taken off
    // with the same target and method that added it.
    EventManager::OnSelectAccessoryGuideItem -= Bind(this, &UpgradeCarPayload::PreviewGuide);
}

void UpgradeCarPayload::HandleClickPayloadCapacity() {
    payloadDescriptionGO->ShowDescription(payloadCapacityBtn);
}

void UpgradeCarPayload::UpdatePayloadCapacity(Shared<CarData> carData, bool isOn) {
    UpdatePayloadCapacity(carData,
                          carData ? DataManagerStatic::GetListAccessoryEquipOnCar(carData->InstanceID) : nullptr, isOn);
}

void UpgradeCarPayload::UpdatePayloadCapacity(Shared<CarData> carData, const List<Shared<AccessoryData>>& accessories,
                                              bool isOn) {
    // A null car hides the bar but does not clear the remembered one, so a later preview still
    // counts against the last real car.
    if (carData) _carData = carData;
    const int capacity = carData ? ConfigData::GetCarPayloadCapacity(carData) : 0;
    payloadCapacityGO->SetActive(isOn && capacity > 0);
    // Draws even when `isOn` is false, so the hidden bar already holds the current numbers.
    if (capacity > 0) Draw(TUtilitis::CalculateTotalPayload(accessories), capacity);
}

void UpgradeCarPayload::UpdatePayloadCapacityByAccessory(const Shared<AccessoryData>& accessoryData) {
    if (!accessoryData) return;

    const int capacity = _carData ? ConfigData::GetCarPayloadCapacity(_carData) : 0;
    if (capacity == 0) return payloadCapacityGO->SetActive(false);

    // Keyed by accessory type, so the new accessory replaces the one in its slot instead of adding
    // to it. If its design is unknown, the present load is drawn.
    auto equipped = DataManagerStatic::GetAccessoryDataEquipByCar(_carData->InstanceID);
    if (const auto design = ConfigData::GetAccessoryById(accessoryData->itemId))
        equipped.Set(design->Type, accessoryData);
    Draw(TUtilitis::CalculateTotalPayload(equipped.Values()), capacity);
}

void UpgradeCarPayload::PreviewGuide(Weak<AccessoryGuideItem> item) {
    if (item) UpdatePayloadCapacityByAccessory(item->AccessoryData());
}

void UpgradeCarPayload::Draw(int used, int capacity) {
    const bool isOver = used > capacity;
    payloadCapacityTxt->SetText(ToText(used, "N0") + "/" + std::to_string(capacity));
    payloadCapacityTxt->SetColor(isOver ? overColorTxt : normalColorTxt);
    // The cast comes before the division, as whole numbers would give 0 for 80 of 100 instead of
    // 0.8. A load equal to the capacity is not over; 101 of 100 is.
    payloadCapacityImg->SetFillAmount(static_cast<float>(used) / static_cast<float>(capacity));
    payloadCapacityImg->SetColor(isOver ? overColorBg : normalColorBg);
    if (payloadCapacityImg2) payloadCapacityImg2->SetColor(isOver ? overColorBg2 : normalColorBg2);
}

}  // namespace menu
