#include "menu/tuning/turning_car_panel.h"

#include "common/text/ui_text_content.h"
#include "data/config/accessory_queries.h"
#include "data/config/workshop_queries.h"
#include "data/rules/cars/combat_power.h"
#include "data/rules/player/belongings.h"
#include "engine/core/describe.h"
#include "menu/shared/events/accessory_events.h"
#include "menu/shared/events/car_events.h"
#include "menu/shared/events/tutorial_events.h"
#include "menu/shared/items/accessories/inventory_cells.h"
#include "menu/shared/items/garage_tracking.h"
#include "menu/stand/events.h"
#include "menu/tuning/card_place.h"
#include "menu/tuning/events.h"
#include "menu/tuning/upgrade_car_layer.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/accessory_operations.h"
#include "net/store/player.h"
#include "services/cache/garage_tutorial_data.h"
#include "services/cache/workshop_tutorial_data.h"
#include "services/events/store_events.h"
#include "services/sound/sound_manager.h"
#include "ui/basics/widget_tools.h"

namespace menu {

DESCRIBE_ENUM(TurningFilterType, RarityAZ, RarityZA, PowerAZ, PowerZA);
DESCRIBE(UpgradeTurningTab, FIELD(Type), FIELD(Toggle), FIELD(Notify), METHOD(OnToggle));
DESCRIBE(TurningCarPanel, FIELD(itemSelect), FIELD(upgradeAccessoryItemPF), FIELD(accessoryGuideItemPF),
         FIELD(upgradeTurningTabs), FIELD(scrollView), FIELD(dynamicScrollViewData), FIELD(canvasGroup),
         FIELD(emptyText), FIELD(lockTurningGO), FIELD(lockNotifyTxt), FIELD(upgradePriceTxt), FIELD(filterButton),
         FIELD(soundButton), FIELD(scrollDuration), METHOD(OnOpenFilter), METHOD(OnFilterAccessory),
         METHOD(UpgradeCarToUnlock), METHOD(UnSelectAccessory));

void UpgradeTurningTab::OnToggle(bool isOn) {
    if (!isOn) return;
    TrackOnCarScreen(Format("tuning_{0}", EnumName(Type)), FindInParents<UpgradeCarLayer>()->CarData->Id);
    EventManager::OnSelectCarSlotElement.Raise(Type);
}

void TurningCarPanel::WhenCreated() {
    _upgradeCarLayer = FindInParents<UpgradeCarLayer>();
    EventManager::OnSelectUpgradeAccessoryItem += Bind(this, [this](Weak<UpgradeAccessoryItem> cell) {
        const auto& tutorial = GarageTutorialData::Current();
        if (tutorial.IsInTutorial && tutorial.GarageTutorialAccessoryDataData)
            EventManager::OnShowUpgradeItemTutorial.Raise(tutorial.GarageTutorialAccessoryDataData, false);
        itemSelect->Show(cell->Data(), true);
        PlaceOver(itemSelect->GetRectTransform(), *RectTransform::Of(cell), scrollDuration);
    });
    EventManager::OnSelectAccessoryGuideItem += Bind(this, [this](Weak<AccessoryGuideItem> cell) {
        itemSelect->Show(AccessoryGuideItemData{cell->AccessoryGuide, cell->CarData});
        PlaceOver(itemSelect->GetRectTransform(), *cell->RectTransform(), scrollDuration);
    });
    EventManager::OnEquipAccessorySuccessDone += Bind(this, &TurningCarPanel::RefreshCells);
    EventManager::OnUnEquipAccessoryDone += Bind(this, &TurningCarPanel::RefreshCells);
    EventManager::OnLockAccessorySuccess += Bind(this, &TurningCarPanel::RefreshCells);
    EventManager::OnAddAccessoryDataSuccess += Bind(this, &TurningCarPanel::ReloadData);
    EventManager::OnFuseAccessorySuccess += Bind(this, &TurningCarPanel::ReloadData);
    EventManager::OnUpgradeCarSuccess += Bind(this, &TurningCarPanel::ReloadData);
    EventManager::CheckNotifyNewAccessory += Bind(this, &TurningCarPanel::UpdateToggleNotify);
    EventManager::OnConfirmTuningTab += Bind(this, &TurningCarPanel::ConfirmTurningTab);

    std::vector<std::string> orders;
    for (const auto term : {"Tuning/LowestQuality", "Tuning/HighestQuality", "Tuning/Weakest", "Tuning/Strongest"})
        orders.push_back(UITextContent::GetI2(term));
    filterButton->SetOptions(std::move(orders));
}

void TurningCarPanel::ResetFilter() {
    _currentFilterType = TurningFilterType::RarityAZ;
    filterButton->SetValueWithoutNotify(0);
}

void TurningCarPanel::SetActive(bool isOn) {
    TUtilitis::SetActive(canvasGroup, isOn);
    if (isOn) return;

    ConfirmTurningTab();
    itemSelect->Hide();
    _car = nullptr;
}

void TurningCarPanel::SetupTurning(GarageTurningTab tab, String instanceId, bool isShowGuide) {
    const auto car = _upgradeCarLayer->CarData;
    if (tab != _tab || car != _car) ConfirmTurningTab();  // What has just come to the open slot is still new.
    itemSelect->Hide();
    _tab = tab;
    _car = car;
    _isShowGuide = isShowGuide;
    ShowTabs();
    UpdateToggleNotify();

    const int levelUnlock = _upgradeCarLayer->CarConfig->GetLevelUnlockSlot(Slot());
    const bool isLocked = _car->Level < levelUnlock;
    lockTurningGO->SetActive(isLocked);
    scrollView->GetObject()->SetActive(!isLocked);
    filterButton->SetInteractable(!isLocked);
    emptyText->SetActive(false);
    if (isLocked) {
        SetupLockPanel(levelUnlock);
    } else {
        FillList(instanceId);
    }
}

void TurningCarPanel::ReloadData() {
    if (_car) SetupTurning(_tab, {}, _isShowGuide);
}

/// Shows the tabs of the car's slots, in the design's order.
void TurningCarPanel::ShowTabs() {
    for (const auto& tab : upgradeTurningTabs) tab->GetObject()->SetActive(false);
    for (const auto& slot : _upgradeCarLayer->CarConfig->SlotCarParts) {
        const auto tab = std::ranges::find(upgradeTurningTabs, GarageTurningTabOf(slot->Type),
                                           [](const auto& each) { return each->Type; });
        if (tab == upgradeTurningTabs.end()) continue;
        (*tab)->GetObject()->SetAsLastSibling();
        (*tab)->GetObject()->SetActive(true);
    }
    for (const auto& tab : upgradeTurningTabs) {
        tab->Toggle->SetIsOnWithoutNotify(tab->Type == _tab);
        tab->Toggle->SetInteractable(tab->Type != _tab);
    }
}

void TurningCarPanel::UpdateToggleNotify() {
    if (!_car) return;
    const auto news = DataManagerStatic::GetAllAccessoryNewByCar().GetOrDefault(_car->Id);
    for (const auto& tab : upgradeTurningTabs) {
        tab->Notify->SetActive(news.Any([&](const auto& accessory) {
            return static_cast<GarageTurningTab>(ConfigData::GetAccessoryById(accessory->itemId)->Type) == tab->Type;
        }));
    }
}

void TurningCarPanel::ConfirmTurningTab() {
    if (!_car) return;
    const auto seen = DataManagerStatic::GetAccessoryDataOwnedByCar(_car->Id)
                          .GetOrDefault(Slot())
                          .Where(&data::AccessoryData::isNew)
                          .Select(&data::AccessoryData::instanceId);
    if (!seen.IsEmpty()) DataManagerStatic::ConfirmAccessoryDatas(New<ConfirmAccessoriesRequest>({seen}));
}

void TurningCarPanel::SetupLockPanel(int level) {
    dynamicScrollViewData->ClearData();
    lockNotifyTxt->SetText(UITextContent::GetI2("ui_garage_tuning_lock") + " " + std::to_string(level));
    const auto price = _upgradeCarLayer->CarConfig->GetPriceUpgradeToLevel(_car->Level, level);
    upgradePriceTxt->SetText(ToText(price->GetIntPrice(), "N0"));
}

void TurningCarPanel::UpgradeCarToUnlock() {
    _upgradeCarLayer->UpgradeTo(_upgradeCarLayer->CarConfig->GetLevelUnlockSlot(Slot()));
}

void TurningCarPanel::FillList(const String& instanceId) {
    auto entries = GuideEntries();
    const auto owned = AccessoryEntries();
    entries.AddRange(owned);
    dynamicScrollViewData->ClearData();
    dynamicScrollViewData->AddRangeElements(entries);
    scrollView->SetHorizontalPosition(0);
    emptyText->SetActive(entries.IsEmpty());

    const auto find = [&](auto isMeant) {
        return owned.Find([&](const Entry& entry) {
            return isMeant(*std::any_cast<const UpgradeAccessoryItemData&>(entry->Data).accessoryData);
        });
    };
    auto first = find([&](const auto& each) { return !instanceId.IsNullOrEmpty() && each.instanceId == instanceId; });
    if (!first) first = find([&](const auto& each) { return each.carDataEquipId == _car->InstanceID; });
    if (first) SelectEntry(first);
    if (WSTutorialData::Current().IsInTutorial && !owned.IsEmpty()) ExplainForTutorial(owned.First());
}

/// Opens the first accessory for the workshop's tutorial, once the list has been laid out.
Task<> TurningCarPanel::ExplainForTutorial(Entry entry) {
    co_await NextFrame(DestructionToken());
    if (!entry->HasElement()) co_return;

    const auto cell = entry->Element->Find<UpgradeAccessoryItem>();
    WSTutorialData::Current().FirstAccessoryItem = cell;
    EventManager::OnSelectUpgradeAccessoryItem.Raise(cell);
    EventManager::OnPromptSelectInfoAccessoryTut.CallIfSet();
}

List<TurningCarPanel::Entry> TurningCarPanel::GuideEntries() const {
    if (!_isShowGuide) return List<Entry>::New();
    const auto owned = DataManagerStatic::PlayerData()->AccessoryGuideOwned;
    const auto isOffered = [&](const Shared<AccessoryGuide>& guide) {
        const auto design = ConfigData::GetAccessoryById(guide->AccessoryData->itemId);
        return design && design->Type == Slot() && !owned.Contains(guide->Id);
    };
    return ConfigData::GetAccessoryGuidesByCar(_car->Id).Where(isOffered).Select([&](const auto& guide) {
        const auto entry = New<DynamicScrollViewPlaceHolder>(accessoryGuideItemPF);
        const auto offer = New<AccessoryGuide>(*guide);
        offer->AccessoryData = Rules::GuideAccessoryFor(*_car, guide->AccessoryData);
        entry->Data = AccessoryGuideItemData{offer, _car};
        return entry;
    });
}

List<TurningCarPanel::Entry> TurningCarPanel::AccessoryEntries() const {
    const auto accessories = SortedAccessories();
    ChooseForTutorial(accessories);
    return accessories.Select([&](const auto& accessory) {
        const auto entry = New<DynamicScrollViewPlaceHolder>(upgradeAccessoryItemPF);
        entry->Data = UpgradeAccessoryItemData{accessory, _car};
        return entry;
    });
}

/// Has the tutorial go on with the first accessory that no car wears.
void TurningCarPanel::ChooseForTutorial(const List<Shared<data::AccessoryData>>& accessories) {
    auto& tutorial = GarageTutorialData::Current();
    if (!tutorial.IsInTutorial) return;

    const auto isFree = [](const auto& accessory) { return accessory->carDataEquipId.IsNullOrEmpty(); };
    const auto last = tutorial.GarageTutorialAccessoryDataData;
    if (last && !isFree(last)) return;  // It has been put on, and there is no other to choose.
    tutorial.GarageTutorialAccessoryDataData = accessories.Find(isFree);
    if (!tutorial.GarageTutorialAccessoryDataData) EventManager::OnIgnoreSelectAccessoryTut.CallIfSet();
}

/// The accessories in the order that the player has chosen, without those that another car has on.
List<Shared<data::AccessoryData>> TurningCarPanel::SortedAccessories() const {
    struct Ranked {
        Shared<data::AccessoryData> Accessory;
        std::pair<int, int> Rank;
    };
    const bool isByPower = _currentFilterType >= TurningFilterType::PowerAZ;
    const bool isFalling =
        _currentFilterType == TurningFilterType::RarityZA || _currentFilterType == TurningFilterType::PowerZA;
    const auto rank = [&](const Shared<data::AccessoryData>& accessory) {
        const int quality = static_cast<int>(ConfigData::GetAccessoryById(accessory->itemId)->Quality);
        const int power = CombatPowerHelper::CalculateCombatPower(accessory);
        return Ranked{accessory, isByPower ? std::pair(power, quality) : std::pair(quality, power)};
    };
    const auto isFree = [&](const Shared<data::AccessoryData>& accessory) {
        return accessory->carDataEquipId.IsNullOrEmpty() || accessory->carDataEquipId == _car->InstanceID;
    };
    auto ranked =
        DataManagerStatic::GetAccessoryDataOwnedByCar(_car->Id).GetOrDefault(Slot()).Where(isFree).Select(rank);
    ranked.Sort([&](const Ranked& a, const Ranked& b) { return isFalling ? b.Rank < a.Rank : a.Rank < b.Rank; });
    return ranked.Select(&Ranked::Accessory);
}

/// Selects the entry once the list has been laid out.
Task<> TurningCarPanel::SelectEntry(Entry entry) {
    co_await NextFrame(DestructionToken());
    if (!dynamicScrollViewData->ElementPlaceHolders.Contains(entry)) co_return;

    const auto& item = std::any_cast<const UpgradeAccessoryItemData&>(entry->Data);
    scrollView->SetHorizontalPosition(
        Math::Clamp01(entry->Position.x / std::max(dynamicScrollViewData->Content()->Width(), 1.0f)));
    dynamicScrollViewData->UpdateScroll();
    if (!entry->HasElement()) co_return;
    UpgradeAccessoryItem::ConfirmNew(item.accessoryData);
    itemSelect->Show(item, false);
    PlaceOver(itemSelect->GetRectTransform(), *entry->Element->GetRectTransform());
    EventManager::OnSelectUpgradeAccessoryItemEquipped.Raise(entry);
}

void TurningCarPanel::RefreshCells() {
    for (const auto& entry : dynamicScrollViewData->ElementPlaceHolders) {
        if (entry->HasElement()) entry->Element->LoadData(entry->Data);
    }
}

void TurningCarPanel::OnOpenFilter() {
    TrackOnCarScreen("tuning_filter", _car->Id);
    itemSelect->Hide();
}

void TurningCarPanel::OnFilterAccessory(int index) {
    _currentFilterType = static_cast<TurningFilterType>(index + 1);
    ReloadData();
}

void TurningCarPanel::UnSelectAccessory() {
    if (GarageTutorialData::Current().IsInTutorial) return;
    if (itemSelect->GetObject()->IsActiveSelf()) SoundManager::Instance()->PlayOneShotFx(soundButton);
    itemSelect->Hide();
}

}  // namespace menu
