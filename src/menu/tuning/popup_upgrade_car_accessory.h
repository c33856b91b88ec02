#pragma once

#include "engine/gui/controls/toggle.h"
#include "menu/shared/items/accessories/accessory_guide_item.h"
#include "menu/shared/items/accessories/accessory_info.h"
#include "menu/shared/items/accessories/accessory_stat_list.h"
#include "menu/shared/items/accessories/upgrade_accessory_item.h"
#include "menu/shared/prices/price_buttons.h"
#include "ui/items/accessory_data_item_origin.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// All there is to know of an accessory. The player locks an owned one here or takes it to the workshop, and buys one
/// that is for sale.
class PopupUpgradeCarAccessory : public LayerBase {
public:
    DESCRIBED(PopupUpgradeCarAccessory);

    void SetupData(const UpgradeAccessoryItemData& item);
    void SetupData(const AccessoryGuideItemData& item);

private:
    void Present(Shared<data::AccessoryData> accessory);
    Task<> OnLockAccessory(bool isLock);
    void GoToWorkShopClick();
    void OnPurchase(PriceType priceType);
    void ClosePopup();

    Weak<AccessoryTitleInfo> accessoryTitleInfo;
    Weak<AccessoryPowerSkill> accessoryPowerSkill;
    Weak<AccessoryDataItemOrigin> accessoryDataItemOrigin;
    Weak<UpgradeAccessoryIndexSpawner> upgradeAccessoryIndexSpawner;
    Weak<AccessoryPassiveElement> accessoryPassiveElement;
    Weak<Toggle> lockToggle;
    Weak<Button> goToWorkShopButton;
    Weak<Text> upgradeBtnText;
    Weak<PriceButtons> _priceButtons;

    Shared<data::AccessoryData> _accessory;
};

Task<> ShowPopupUpgradeAccessory(UpgradeAccessoryItemData item, Action<> onDone = {});
Task<> ShowPopupUpgradeAccessory(AccessoryGuideItemData item, Action<> onDone = {});

}  // namespace menu
