#include "menu/tuning/popup_upgrade_car_accessory.h"

#include "common/text/ui_text_content.h"
#include "data/config/accessory_queries.h"
#include "data/config/workshop_queries.h"
#include "engine/core/describe.h"
#include "menu/shared/events/accessory_events.h"
#include "menu/shared/locks/lock_tab.h"
#include "menu/tuning/events.h"
#include "menu/workshop/open.h"
#include "net/store/garage/accessory_operations.h"
#include "net/store/garage/workshop.h"
#include "services/events/screen_events.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/refusal.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(PopupUpgradeCarAccessory, FIELD(accessoryTitleInfo), FIELD(accessoryPowerSkill),
         FIELD(accessoryDataItemOrigin), FIELD(upgradeAccessoryIndexSpawner), FIELD(accessoryPassiveElement),
         FIELD(lockToggle), FIELD(goToWorkShopButton), FIELD(upgradeBtnText), FIELD(_priceButtons),
         METHOD(OnLockAccessory), METHOD(GoToWorkShopClick), METHOD(OnPurchase), METHOD(ClosePopup));

void PopupUpgradeCarAccessory::SetupData(const UpgradeAccessoryItemData& item) {
    Present(item.accessoryData);
    _priceButtons->Hide();
    goToWorkShopButton->GetObject()->SetActive(true);
    const bool isBest = ConfigData::GetAccessoryById(_accessory->itemId)->Quality == Quality::Legendary;
    upgradeBtnText->SetText(UITextContent::GetI2(isBest ? "ui_workshop_maxupgrade" : "ui_garage_upgrade"));

    const bool isEquipped = !_accessory->carDataEquipId.IsNullOrEmpty();
    lockToggle->GetObject()->SetActive(true);
    lockToggle->SetIsOnWithoutNotify(isEquipped || _accessory->isLocked);
    lockToggle->SetInteractable(!isEquipped);
}

void PopupUpgradeCarAccessory::SetupData(const AccessoryGuideItemData& item) {
    const auto guide = item.AccessoryGuide;
    Present(guide->AccessoryData);
    goToWorkShopButton->GetObject()->SetActive(false);
    lockToggle->GetObject()->SetActive(false);
    _priceButtons->Show({.Price = guide->Price, .AdKind = AdUnlockType::AccessoryGuide, .Id = guide->Id});
}

void PopupUpgradeCarAccessory::Present(Shared<data::AccessoryData> accessory) {
    _accessory = accessory;
    accessoryTitleInfo->SetupData(accessory);
    accessoryPowerSkill->SetupData(accessory);
    accessoryDataItemOrigin->Setup(accessory);
    upgradeAccessoryIndexSpawner->SpawnAccessoryIndexElement(accessory);
    accessoryPassiveElement->SetupData(accessory);
}

Task<> PopupUpgradeCarAccessory::OnLockAccessory(bool isLock) {
    const auto accessory = _accessory;
    const auto reply = co_await Covered(DataManagerStatic::OnLockAccessory(accessory->instanceId, isLock));
    if (CheckAccepted(reply)) {
        EventManager::OnLockAccessorySuccess.Raise(accessory->instanceId, isLock);
    } else if (IsAlive() && accessory == _accessory) {
        lockToggle->SetIsOnWithoutNotify(accessory->isLocked);
    }
}

void PopupUpgradeCarAccessory::GoToWorkShopClick() {
    if (LockTab::TellIfLocked(LockTab::Tab::Workshop)) return;

    const auto quality = ConfigData::GetAccessoryById(_accessory->itemId)->Quality;
    const int levelNeeded = ConfigData::GetLevelUnLockWSFuse(quality);
    if (DataManagerStatic::WorkShopData()->Level < levelNeeded) {
        const auto pattern = UITextContent::GetI2("i2_workshop_levelunlockupgrade_info");
        PopupFeedbackHelper::ShowPopupFeedback(UITextContent::StringFormat(pattern, levelNeeded));
    } else if (quality == Quality::Legendary) {
        PopupFeedbackHelper::ShowPopupFeedback(UITextContent::GetI2("ui_workshop_popup_fb_high"));
    } else {
        ShowWorkShopLayerWithBack({.AccessoryData = _accessory}, {.LayerTypeAdds = {LayerType::UpgradeCarLayer}},
                                  [] { EventManager::OnShowOnlyCameraBase.CallIfSet(); });
    }
}

void PopupUpgradeCarAccessory::ClosePopup() {
    CloseTopLayer();
}

/// The car screen's card buys it.
void PopupUpgradeCarAccessory::OnPurchase(PriceType priceType) {
    CloseTopLayer();
    EventManager::OnBuyAccessoryGuildClick.Raise(priceType);
}

Task<> ShowPopupUpgradeAccessory(UpgradeAccessoryItemData item, Action<> onDone) {
    return OpenLayer<PopupUpgradeCarAccessory>(
        ShowLayerData::NormalPopup(LayerType::PopupUpgradeAccessory),
        [item](PopupUpgradeCarAccessory& popup) { popup.SetupData(item); }, std::move(onDone));
}

Task<> ShowPopupUpgradeAccessory(AccessoryGuideItemData item, Action<> onDone) {
    return OpenLayer<PopupUpgradeCarAccessory>(
        ShowLayerData::NormalPopup(LayerType::PopupUpgradeAccessory),
        [item](PopupUpgradeCarAccessory& popup) { popup.SetupData(item); }, std::move(onDone));
}

}  // namespace menu
