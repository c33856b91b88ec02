#pragma once

#include <optional>

#include "data/records/showroom/showroom_config.h"
#include "engine/tasks/task.h"
#include "menu/showroom/car_choice/car_item.h"
#include "menu/showroom/car_choice/item_scroller.h"
#include "menu/showroom/shop/tab_content.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// When a slot can be had, and for how much showroom money.
struct SettingSlotLevelData {
    int Level = 0;
    int Price = 0;
};

/// A slot in the shop: locked until a higher level, for sale, empty, or with its car.
class ShowRoom_SettingSlot : public ShowRoom_CarItemBase {
public:
    DESCRIBED(ShowRoom_SettingSlot);

    enum class SettingSlotState { Locked, Unlockable, Unequpiped, Actived };

    struct SettingSlotStateUI {
        DESCRIBED(SettingSlotStateUI);

        SettingSlotState state{};
        Weak<SceneObject> statePanel;
    };

    void OnClick() override;
    void SetSlotLevelData(SettingSlotLevelData levelData);
    void SetStatePanel(SettingSlotState state);

    SettingSlotState UIState = SettingSlotState::Locked;
    int SlotId = 0;
    Action<int> OnUnlockSlot;  ///< After a purchase.

private:
    void WhenCreated() override;
    Task<> UnlockSlot();

    Weak<Button> _unlockButton;
    Weak<Text> _priceTxt;
    Weak<Text> _slotNumber;
    std::vector<SettingSlotStateUI> _stateUIs;
    Weak<Text> _unlockAtLevelText;
    SettingSlotLevelData _settingSlotLevelData;
};
DESCRIBED_ENUM(ShowRoom_SettingSlot::SettingSlotState);

/// All slots that the showroom can ever have. The player buys them here, and chooses the cars for them.
class ShowRoom_SlotTab : public ShowRoom_TabContent {
public:
    DESCRIBED(ShowRoom_SlotTab);

    void Reload();
    /// The next filling scrolls to the slot, if it is for sale.
    void SetCurrentSlot(int id) { _currentSelectSlotId = id; }

private:
    void WhenCreated() override;
    void WhenEnabled() override { Reload(); }
    void WhenDestroyed() override;

    void SetState(ShowRoom_SettingSlot& cell, int ownedSlots) const;
    void ScrollToCurrentSlot();
    void ShowUnlockSlotCount();

    Weak<ShowRoom_ItemScroller> _itemScroller;
    Weak<Text> _presentCarTxt;  ///< How many slots are unlocked, of those that this level has.
    Weak<Transform> _slotContainer;
    Weak<ShowRoom_SettingSlot> _slotPrefab;

    MonoPool<ShowRoom_SettingSlot> ItemPool;
    std::optional<int> _currentSelectSlotId;
};

}  // namespace menu
