#include "menu/shared/items/accessories/upgrade_accessory_item.h"

#include "data/config/accessory_queries.h"
#include "data/rules/cars/combat_power.h"
#include "engine/core/describe.h"
#include "menu/shared/events/accessory_events.h"
#include "menu/shared/events/tutorial_events.h"
#include "menu/shared/items/car_screen_state.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/accessory_operations.h"
#include "services/cache/garage_tutorial_data.h"

namespace menu {

DESCRIBE(ComparisonArrows, FIELD(upArrowImg), FIELD(downArrowImg));
DESCRIBE(UpgradeAccessoryItem, FIELD(accessoryDataItem), FIELD(_arrows), FIELD(notifyGO), FIELD(canvas),
         FIELD(CheckSelect), FIELD(CheckEquip), FIELD(CheckInfo), METHOD(OnSelect));

void ComparisonArrows::Show(const UpgradeAccessoryItemData& item) const {
    const auto equipped = DataManagerStatic::GetAccessoryCarEquip(
        item.carData->InstanceID, ConfigData::GetAccessoryById(item.accessoryData->itemId)->Type);
    const int gain = !equipped ? 1
                               : CombatPowerHelper::CalculateCombatPower(item.accessoryData) -
                                     CombatPowerHelper::CalculateCombatPower(equipped);
    upArrowImg->GetObject()->SetActive(gain > 0);
    downArrowImg->GetObject()->SetActive(gain < 0);
}

void ComparisonArrows::Hide() const {
    for (const auto& arrow : {upArrowImg, downArrowImg}) arrow->GetObject()->SetActive(false);
}

void UpgradeAccessoryItem::WhenCreated() {
    EventManager::OnChangeTurningItemViewState += Bind(this, &UpgradeAccessoryItem::ChangeViewState);
    EventManager::OnShowUpgradeItemTutorial += Bind(this, &UpgradeAccessoryItem::OnShowUpgradeItemTutorial);
}

void UpgradeAccessoryItem::WhenDestroyed() {
    EventManager::OnChangeTurningItemViewState -= Bind(this, &UpgradeAccessoryItem::ChangeViewState);
    EventManager::OnShowUpgradeItemTutorial -= Bind(this, &UpgradeAccessoryItem::OnShowUpgradeItemTutorial);
}

void UpgradeAccessoryItem::LoadData(const std::any& data) {
    const auto* const item = std::any_cast<UpgradeAccessoryItemData>(&data);
    if (!item) return;

    _data = *item;
    accessoryDataItem->GetObject()->SetActive(true);
    accessoryDataItem->SetupData(_data.accessoryData, CarScreenState::Current().CurrentViewState);
    _arrows.Show(_data);
    notifyGO->SetActive(_data.accessoryData->isNew);
    canvas->SetOverridesSorting(false);
    const auto& tutorial = GarageTutorialData::Current();
    const auto chosen = tutorial.GarageTutorialAccessoryDataData;
    if (tutorial.IsInTutorial && chosen && chosen->carDataEquipId.IsNullOrEmpty())
        OnShowUpgradeItemTutorial(chosen, true);
}

void UpgradeAccessoryItem::OnSelect() {
    notifyGO->SetActive(false);
    ConfirmNew(_data.accessoryData);
    EventManager::OnSelectUpgradeAccessoryItem.Raise(this);
}

void UpgradeAccessoryItem::ConfirmNew(const Shared<data::AccessoryData>& accessory) {
    if (!std::exchange(accessory->isNew, false)) return;
    DataManagerStatic::ConfirmAccessoryDatas(New<ConfirmAccessoriesRequest>({{accessory->instanceId}}));
}

void UpgradeAccessoryItem::OnShowUpgradeItemTutorial(Shared<data::AccessoryData> accessory, bool isOn) {
    if (!accessory || !_data.accessoryData || _data.accessoryData->instanceId != accessory->instanceId) return;

    canvas->SetOverridesSorting(isOn);
    GarageTutorialData::Current().UpgradeAccessoryItemTutorial = this;
    if (isOn) EventManager::OnSetupGarageSelectAccessoryTut.CallIfSet();
}

}  // namespace menu
