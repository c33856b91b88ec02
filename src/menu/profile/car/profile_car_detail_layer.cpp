#include "menu/profile/car/profile_car_detail_layer.h"

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/rules/cars/car_stats.h"
#include "data/rules/cars/combat_power.h"
#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "menu/profile/open.h"
#include "menu/shared/events/car_events.h"
#include "menu/stand/events.h"
#include "menu/stand/holder/car_garage_holder.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "services/analytics/analytics.h"
#include "services/events/screen_events.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(ProfileCarDetailLayer, FIELD(_view), FIELD(_carName), FIELD(_ownerName), FIELD(_combatPower),
         FIELD(carQualityItem), FIELD(_upgradeCarPayload), FIELD(carIndexInfos), FIELD(carSlotElementPF),
         FIELD(slotLeftContainer), FIELD(slotRightContainer), FIELD(_combatItems), FIELD(_switchPowerAnim),
         FIELD(_popupCarStatusInfo), FIELD(_effectsButton), METHOD(OnSwitchPowerButtonClick),
         METHOD(HandleCombatSkillInfoBtnClicked), METHOD(ShowCarStateIndexInfo), METHOD(OnLayerClose));

void ProfileCarDetailLayer::WhenCreated() {
    LayerBase::WhenCreated();
    _carSlotElementHolder = {carSlotElementPF, slotLeftContainer};
}

void ProfileCarDetailLayer::SetupData(Shared<CarDetailData> data) {
    carDetailData = std::move(data);
    const auto& car = carDetailData->carData;
    const bool isOwn = carDetailData->IsPlayerProfile;
    _currentViewState = AccessoryViewState::CombatPower;
    _switchPowerAnim->OnSwitchPowerAnim(_currentViewState, true);
    ShowOnStand();

    _carName->SetText(ConfigData::GetCarById(car->Id)->Name);
    _ownerName->SetText(EscapeRichText(carDetailData->OtherPlayerNickName));
    _combatPower->SetText(std::to_string(carDetailData->Power));
    carQualityItem->SetupData(car);
    SetupSlotPart();
    SetupIndexUpgrade();
    _effectsButton->SetActive(isOwn ? !DataManagerStatic::GetAccessoryDataEquipByCar(car->InstanceID).Values().IsEmpty()
                                    : !carDetailData->Accessories.IsEmpty());
    if (isOwn) {
        _combatItems->SetupCarSkill(car);
        _upgradeCarPayload->UpdatePayloadCapacity(car, true);
    } else {
        _combatItems->SetupCarSkill(car, carDetailData->Accessories);
        _upgradeCarPayload->UpdatePayloadCapacity(car, carDetailData->Accessories, true);
    }
}

void ProfileCarDetailLayer::ShowOnStand() const {
    if (const auto holder = CarGarageHolder::Instance()) {
        holder->OtherPlayerCarData = carDetailData;
        holder->IsLocalPlayer = carDetailData->IsPlayerProfile;
    }
    _view->OnInit();
    EventManager::OnChangeCar.Raise(carDetailData->carData);
    EventManager::OnShowOnlyCamera3D.Raise();
    EventManager::ShowCarOnlyCameraTexture.Raise(true);
}

void ProfileCarDetailLayer::HideLayer() {
    const bool wasShown = IsActive();
    LayerBase::HideLayer();
    if (!wasShown) return;
    if (const auto holder = CarGarageHolder::Instance()) {
        holder->OtherPlayerCarData = nullptr;
        holder->IsLocalPlayer = true;
    }
    EventManager::OnShowOnlyCameraBase.CallIfSet();
    EventManager::OnChangeCar.Raise(DataManagerStatic::CarDataEquip());  // The home shows it again.
}

void ProfileCarDetailLayer::SetupSlotPart() {
    const auto& car = carDetailData->carData;
    _carSlotElementHolder.BeginSetup();
    int index = 0;
    for (const auto& slot : ConfigData::GetCarById(car->Id)->SlotCarParts) {
        const auto cell = _carSlotElementHolder.Get(true, index++ % 2 == 0 ? slotLeftContainer : slotRightContainer);
        const CarSlotElementData data{slot->Type, GetAccessoryEquipOnCarByType(slot->Type), car->InstanceID};
        if (carDetailData->IsPlayerProfile) {
            cell->SetupData(data, _currentViewState, car, false, LayerType::ProfileLayer);
        } else {
            cell->SetupDataOtherPlayer(data, _currentViewState, car);
        }
        cell->RemoveClickHolder();
    }
    _carSlotElementHolder.EndSetup();
}

Shared<AccessoryData> ProfileCarDetailLayer::GetAccessoryEquipOnCarByType(AccessoryType type) const {
    if (carDetailData->IsPlayerProfile)
        return DataManagerStatic::GetAccessoryDataEquipByCar(carDetailData->carData->InstanceID).GetOrDefault(type);
    return carDetailData->Accessories.Find([&](const auto& accessory) {
        const auto design = ConfigData::GetAccessoryById(accessory->itemId);
        return design && design->Type == type;
    });
}

void ProfileCarDetailLayer::SetupIndexUpgrade() {
    const auto& car = carDetailData->carData;
    const auto stats = carDetailData->IsPlayerProfile
                           ? TUtilitis::GetCarIndex(car, nullptr, true, true)
                           : TUtilitis::GetCarIndexExtend(car, carDetailData->Accessories, true);
    for (const auto& row : carIndexInfos) row->SetupData(row->GetCarIndex(*stats), 0, row->GetCarMaxIndex(car), false);
}

void ProfileCarDetailLayer::OnSwitchPowerButtonClick() {
    const bool isPower = _currentViewState == AccessoryViewState::CombatPower;
    _currentViewState = isPower ? AccessoryViewState::CombatSkill : AccessoryViewState::CombatPower;
    for (const auto& slot : _carSlotElementHolder.Data()) slot->ChangeViewState(_currentViewState, false);
    _switchPowerAnim->OnSwitchPowerAnim(_currentViewState, false);
}

void ProfileCarDetailLayer::HandleCombatSkillInfoBtnClicked() {
    _combatItems->OnShowCarCombatSkillInfo(carDetailData->carData);
}

void ProfileCarDetailLayer::ShowCarStateIndexInfo() {
    _popupCarStatusInfo->GetObject()->SetActive(true);
    const auto& id = carDetailData->carData->InstanceID;
    if (carDetailData->IsPlayerProfile) {
        _popupCarStatusInfo->SetupData(id);
    } else {
        _popupCarStatusInfo->SetupDataExtend(id, carDetailData->Accessories);
    }
}

void ProfileCarDetailLayer::OnLayerClose() {
    FirebaseManager::UILogEvent("ui_profile", "ui_profile_car_{0}_close", carDetailData->carData->Id);
    CloseTopLayer();
}

Task<> ShowProfileCarDetailLayer(Shared<CarDetailData> carDetailData, Action<> onDone, LayerType layerType) {
    return OpenLayer<ProfileCarDetailLayer>(
        ShowLayerData::NormalPopup(layerType), [=](ProfileCarDetailLayer& layer) { layer.SetupData(carDetailData); },
        std::move(onDone));
}

}  // namespace menu
