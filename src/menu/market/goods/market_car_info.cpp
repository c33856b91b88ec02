#include "menu/market/goods/market_car_info.h"

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/display/icon_keys.h"
#include "data/display/names.h"
#include "data/records/accessories/accessory.h"
#include "data/rules/cars/car_stats.h"
#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "engine/text/format.h"
#include "menu/market/goods/listing_facts.h"
#include "menu/shared/items/change_colors.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "ui/icons/item_pictures.h"
#include "ui/setters/safe_setters.h"

namespace menu {

DESCRIBE(MarketCarInfo, FIELD(carNameTxt), FIELD(subNameTxt).Optional(), FIELD(ranks), FIELD(carIconImg),
         FIELD(carIndexStats), FIELD(powerIndexTxt), FIELD(payloadBar).Optional(), FIELD(payloadTxt).Optional(),
         FIELD(CombatItemSpawner), FIELD(switchPowerAnim).Optional(), FIELD(carSkill).Optional(),
         FIELD(carSlotElement).Optional(), FIELD(slotLeftContainer).Optional(), FIELD(slotRightContainer).Optional(),
         METHOD(OnSwitchPowerButtonClick), METHOD(ShowSkillInfo));

void MarketCarInfo::WhenCreated() {
    _slotPartHolder = {carSlotElement, slotLeftContainer};
}

void MarketCarInfo::SetupData(Shared<MarketSellData> data) {
    _sellData = data;
    SetupTopTitle();
    SetupIndexUpgrade();
    if (carSlotElement) SetupSlotCarPart();
    if (carSkill) carSkill->SetupData(data->CarData);
    if (switchPowerAnim) SwitchPowerSkillViewState(AccessoryViewState::CombatPower, true);
    CombatItemSpawner->SetupCarSkill(data->CarData, data->AttachedAccessories.Copy());
}

void MarketCarInfo::SetupTopTitle() {
    const auto design = ConfigData::GetCarById(_sellData->CarData->Id);
    carNameTxt->SetText(design->Name);
    QuorUtils::TrySetText(subNameTxt, EscapeRichText(_sellData->CarData->SubName));
    ranks->SetupData(_sellData->CarData);
    ui::ShowLatest(carIconImg, IconKeys::OfFullCar(*design), _iconLoad);
}

void MarketCarInfo::SetupIndexUpgrade() {
    const auto& car = _sellData->CarData;
    const auto stats = TUtilitis::GetCarIndex(car, _sellData->AttachedAccessories, false, true);
    for (const auto& row : carIndexStats)
        row->Row.SetupDataToComparing(row->GetCarIndex(*stats), 0, row->GetCarMaxIndex(car), false);
    _power = ListingFacts::PowerOf(*_sellData);
    powerIndexTxt->SetText(ToText(_power, "N0"));
    powerIndexTxt->SetColor(Colors::White);

    _capacity = ConfigData::GetCarPayloadCapacity(car);
    _load = TUtilitis::CalculateTotalPayload(_sellData->AttachedAccessories);
    if (payloadBar) payloadBar->UpdatePayloadCapacity(car, _sellData->AttachedAccessories.Copy(), true);
}

/// Each of its slots, in two columns, with what goes with the car.
void MarketCarInfo::SetupSlotCarPart() {
    const auto partIn = [&](AccessoryType type) {
        return _sellData->AttachedAccessories.Find([&](const auto& part) {
            const auto design = ConfigData::GetAccessoryById(part->itemId);
            return design && design->Type == type;
        });
    };
    _slotPartHolder.BeginSetup();
    int index = 0;
    for (const auto& slot : ConfigData::GetCarById(_sellData->CarData->Id)->SlotCarParts) {
        const auto cell = _slotPartHolder.Get(true, index++ % 2 == 0 ? slotLeftContainer : slotRightContainer);
        cell->SetupDataOtherPlayer({slot->Type, partIn(slot->Type), _sellData->CarData->InstanceID},
                                   AccessoryViewState::CombatPower, _sellData->CarData);
        cell->RemoveClickHolder();
    }
    _slotPartHolder.EndSetup();
}

void MarketCarInfo::CompareCarsValues(const MarketCarInfo& other) {
    const auto colorOf = [](int own, int others) { return ColorOfChange(static_cast<float>(own - others)); };
    powerIndexTxt->SetColor(colorOf(_power, other._power));
    for (const auto& row : carIndexStats) {
        const auto same = std::ranges::find(other.carIndexStats, row->Type(), &UpgradeCarIndexElement::Type);
        if (same != other.carIndexStats.end())
            row->Row.SetComparedResult((*same)->Row.GetCurrentIndexValue(), GainColor, LossColor, Colors::White);
    }

    const auto items = other.CombatItemSpawner->ListCurrentItems();
    for (const auto& item : CombatItemSpawner->ListCurrentItems()) {
        const auto same =
            items.Find([&](const auto& each) { return each->Data->CombatItemId == item->Data->CombatItemId; });
        if (same) item->SetComparedResult(same->Data->Level, GainColor, LossColor, Colors::White);
    }
    CombatItemSpawner->CompareMainSkillLevel(other.CombatItemSpawner->MainSkillLevel());
    const auto capacity = TUtilitis::StringColor(std::to_string(_capacity), colorOf(_capacity, other._capacity));
    QuorUtils::TrySetText(payloadTxt, fmt::format("{}/{}", _load, capacity));
}

void MarketCarInfo::OnSwitchPowerButtonClick() {
    const bool isPower = CurrentViewState == AccessoryViewState::CombatPower;
    SwitchPowerSkillViewState(isPower ? AccessoryViewState::CombatSkill : AccessoryViewState::CombatPower, false);
}

void MarketCarInfo::SwitchPowerSkillViewState(AccessoryViewState state, bool atOnce) {
    CurrentViewState = state;
    switchPowerAnim->OnSwitchPowerAnim(state, atOnce);
}

void MarketCarInfo::ShowSkillInfo() {
    CombatItemSpawner->OnShowCarCombatSkillInfo(_sellData->CarData);
}

Shared<MarketSellData> OwnCarAsListing() {
    const auto car = DataManagerStatic::CarDataEquip();
    return New<MarketSellData>(
        {.CarData = car, .AttachedAccessories = DataManagerStatic::GetListAccessoryEquipOnCar(car->InstanceID)});
}

}  // namespace menu
