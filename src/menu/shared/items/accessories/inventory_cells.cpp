#include "menu/shared/items/accessories/inventory_cells.h"

#include "data/config/car_queries.h"
#include "data/display/icon_keys.h"
#include "data/rules/cars/combat_power.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/shared/events/accessory_events.h"
#include "menu/shared/items/accessories/accessory_icon.h"
#include "menu/shared/items/garage_tracking.h"
#include "net/store/garage/accessory_operations.h"
#include "ui/icons/item_pictures.h"
#include "ui/layers/menu_place.h"
#include "ui/setters/safe_setters.h"

namespace menu {

DESCRIBE(StateItem, FIELD(itemState));
DESCRIBE(Inventory_AccessoryItem, FIELD(_accessoryQualityDisplaySO), FIELD(_combatItemIconSO), FIELD(_backgroundIcon),
         FIELD(_subBackgroundIcon), FIELD(_iconAccessory), FIELD(_carIcon), FIELD(_powerTypeObject),
         FIELD(_accessoryPowerText), FIELD(_skillTypeObject), FIELD(_itemIconBooster), FIELD(_levelBoosterText),
         FIELD(payloadTxt).Optional(), FIELD(_accessoryStateItems), FIELD(_notifyObject), FIELD(_button),
         FIELD(_moreAccessoryButton));
DESCRIBE(Inventory_AccessoryTabToggle, FIELD(_accessoryType), FIELD(_icons), FIELD(_accessoryIconDefaultSO),
         FIELD(_notifyObject));

void Inventory_AccessoryItem::WhenCreated() {
    _button->OnClick += Bind(this, [this] { ShowAccessoryDetail(); });
    EventManager::OnLockAccessorySuccess += Bind(this, &Inventory_AccessoryItem::OnLockAccessory);
    EventManager::OnSellAccessorySuccessDone += Bind(this, &Inventory_AccessoryItem::OnSellAccessorySuccessDone);
    EventManager::OnChangeAccessoryViewType += Bind(this, &Inventory_AccessoryItem::SetAccessoryViewType);
}

void Inventory_AccessoryItem::WhenDestroyed() {
    EventManager::OnLockAccessorySuccess -= Bind(this, &Inventory_AccessoryItem::OnLockAccessory);
    EventManager::OnSellAccessorySuccessDone -= Bind(this, &Inventory_AccessoryItem::OnSellAccessorySuccessDone);
    EventManager::OnChangeAccessoryViewType -= Bind(this, &Inventory_AccessoryItem::SetAccessoryViewType);
}

void Inventory_AccessoryItem::UpdateContent(Shared<AccessoryData> accessoryData) {
    _accessoryData = accessoryData;
    _button->GetObject()->SetActive(!!accessoryData);
    _moreAccessoryButton->SetActive(!accessoryData);
    if (!accessoryData) return;

    const auto design = ConfigData::GetAccessoryById(accessoryData->itemId);
    const auto car = ConfigData::GetCarById(accessoryData->carDefaultId);
    const auto display = _accessoryQualityDisplaySO->GetQualityDisplay(design->Quality);
    _backgroundIcon->SetSprite(display.backGround);
    _subBackgroundIcon->SetSprite(display.subBackGround);
    ShowAccessoryIcon(_iconAccessory, *design, car->Model, _iconLoad);
    ui::ShowLatest(_carIcon, IconKeys::OfCar(*car), _carIconLoad);

    _accessoryPowerText->SetText(std::to_string(CombatPowerHelper::CalculateCombatPower(accessoryData)));
    _itemIconBooster->SetSprite(_combatItemIconSO->GetIconSource(accessoryData->combatItemId));
    _levelBoosterText->SetText("+" + std::to_string(ConfigData::GetLevelCombatItem(design->Quality)));
    QuorUtils::TrySetText(payloadTxt, ToText(ConfigData::GetAccessoryPayloadCapacity(accessoryData), "N0"));

    LoadAccessoryStateItem(accessoryData);
    SetAccessoryViewType(!EventManager::OnGetCurrentAccessoryViewType || EventManager::OnGetCurrentAccessoryViewType());
}

void Inventory_AccessoryItem::LoadAccessoryStateItem(const Shared<AccessoryData>& accessoryData) {
    const auto states = AccessoryHelper::GetAccessoryState(accessoryData);
    for (const auto& badge : _accessoryStateItems) badge->GetObject()->SetActive(states.Contains(badge->ItemState()));
}

void Inventory_AccessoryItem::SetAccessoryViewType(bool isOnDurringSkillType) {
    _skillTypeObject->SetActive(isOnDurringSkillType);
    _powerTypeObject->SetActive(!isOnDurringSkillType);
}

Task<> Inventory_AccessoryItem::ShowAccessoryDetail() {
    const auto tapped = _accessoryData;  // The grid may give this cell another one meanwhile.
    _notifyObject->SetActive(false);
    if (_context && _context->OnAccessoryItemCliked) _context->OnAccessoryItemCliked(tapped);
    if (!tapped->isNew) co_return;

    co_await DataManagerStatic::ConfirmAccessoryDatas(
        New<ConfirmAccessoriesRequest>({.accessoryIds = {tapped->instanceId}}));
    tapped->isNew = false;
    if (IsAlive() && tapped == _accessoryData) LoadAccessoryStateItem(tapped);
}

void Inventory_AccessoryItem::OnLockAccessory(String instanceID, bool isLock) {
    if (!_accessoryData || _accessoryData->instanceId != instanceID) return;

    for (const auto& badge : _accessoryStateItems) {
        if (badge->ItemState() == ItemState::Locked) return badge->GetObject()->SetActive(isLock);
    }
}

void Inventory_AccessoryItem::OnSellAccessorySuccessDone(List<std::pair<int, String>> list) {
    const bool isSold = list.IsEmpty() || list.Any([this](const auto& sold) {
        return _accessoryData && sold.second == _accessoryData->instanceId;
    });
    GetObject()->SetActive(!isSold);
}

void Inventory_AccessoryTabToggle::WhenCreated() {
    const auto icon = _accessoryIconDefaultSO->GetAccessoryIconDefaultByType(_accessoryType).Sprite;
    for (const auto& image : _icons) image->SetSprite(icon);

    _toggle = Find<engine::Toggle>();
    if (_toggle) _toggle->OnValueChanged += Bind(this, &Inventory_AccessoryTabToggle::OnAccessoryTabToggle);
}

void Inventory_AccessoryTabToggle::OnAccessoryTabToggle(bool isOn) {
    _toggle->SetInteractable(!isOn);
    if (!isOn) return;

    if (MenuPlace::Now().Screen == LayerType::GarageLayer)
        GarageUtilities::TrackingGarageEvent("ui_garage_accessory_" + EnumName(_accessoryType));
    EventManager::OnSelectAccessoryInventoryTab.Raise(_accessoryType);
}

GarageTurningTab GarageTurningTabOf(AccessoryType accType) {
    const auto tab = static_cast<GarageTurningTab>(accType);
    return tab >= GarageTurningTab::FrontBumper && tab <= GarageTurningTab::Skirt ? tab : GarageTurningTab::Hood;
}

}  // namespace menu
