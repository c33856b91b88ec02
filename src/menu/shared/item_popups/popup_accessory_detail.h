#pragma once

#include "data/records/accessories/accessory.h"
#include "engine/gui/controls/button.h"
#include "menu/shared/item_popups/open.h"
#include "menu/shared/items/accessories/accessory_detail_info.h"
#include "menu/shared/rewards/fly/reward_effect.h"
#include "ui/layers/open_layer.h"
#include "ui/toggles/toggle_events.h"

namespace menu {

/// Shows one of the player's accessories. They can keep it from being sold by a lock, sell it, or take it to the
/// workshop.
class PopupAccessoryDetail : public LayerBase {
public:
    DESCRIBED(PopupAccessoryDetail);

    /// Ignores an absent accessory.
    void InitData(const PopupAccessoryDetailData& popupAccessoryDetailData);

    void HandlesellAccessoryBtnClicked();
    void ClosePopup() { CloseLayer(LayerType::PopupAccessoryDetail); }
    void HandleCrafBtnClicked();

private:
    void WhenCreated() override;

    void SetupLockToggle();
    void SetupSellButton();
    void SetupButtonCraft();
    void ActiveButton(bool active);
    Task<> OnLockStateChange(bool isLock);
    Task<> OnSaleAccessory();
    void GotoWorkShop();
    bool IsEquipped() const { return !_accessoryData->carDataEquipId.IsNullOrEmpty(); }

    Weak<AccessoryDetail_Info> _accessoryDetailInfo;
    Weak<ToggleListener> _lockToggle;
    Weak<SceneObject> _actions;  ///< All that the player can do here.
    Weak<Button> _sellAccessoryButton;
    Weak<Image> _craftIcon;
    Weak<Sprite> _lockSprite;  ///< While the workshop can't improve it. A tap then tells why.
    Weak<Sprite> _normalCraftSprite;
    Weak<RewardEffect> _rewardEffect_PF;
    Weak<Text> _priceText;
    Weak<Transform> _effectParent;

    Shared<AccessoryData> _accessoryData;
    Shared<Accessory> _accessoryConfig;
};

}  // namespace menu
