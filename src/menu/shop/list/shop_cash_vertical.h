#pragma once

#include <vector>

#include "engine/animation/tween.h"
#include "menu/shared/red_dots/notification_node.h"
#include "menu/shared/tutorial_targets/target_ui_tutorial.h"
#include "menu/shop/list/section_panels.h"
#include "menu/shop/open.h"
#include "ui/layers/layer_base.h"
#include "ui/toggles/toggle_effector.h"

namespace menu {

/// The dots of the shop's tabs. They follow the claims and the clock for as long as they are seen.
class FreeOfferDots : public Component {
public:
    DESCRIBED(FreeOfferDots);

private:
    void WhenStarted() override;
    void EachFrame() override;

    Weak<NotificationNode> goldFreeNotificationNode;
    Weak<NotificationNode> chestFreeNotificationNode;
    bool _hasFreeGold = false;
    bool _hasFreeChest = false;
};

/// The shop: chests, free gold and cash, one below the other in a single list. Its tabs lead to the sections, and
/// follow the player who scrolls by hand.
class ShopCashVertical : public LayerBase {
public:
    DESCRIBED(ShopCashVertical);

    struct ShopTabToggle {
        DESCRIBED(ShopTabToggle);

        ShopCashTabType TabType = ShopCashTabType::NONE;
        Weak<ToggleEffector> TabToggle;
    };

    void SetupData(ShopCashLayerData data);
    /// Keeps the player's place in the list.
    void ReloadData();
    /// Goes to the top for a type that has no section.
    void JumpToTab(ShopCashTabType type, bool isScroll);

private:
    struct TabLimit {
        Weak<ToggleEffector> Toggle;
        int Threshold = 0;  ///< The next section begins here.
    };

    void WhenCreated() override;
    void WhenDestroyed() override;

    void InitShopCash(bool isReset);
    ShopCashTabType SectionToOpen() const;
    void InitShopTabLimit();
    DynamicScrollViewData::PlaceHolder TitleOf(ShopCashTabType type) const;
    Weak<ToggleEffector> ToggleOf(ShopCashTabType type) const;
    void ShowFreeChest() const;
    void OnHandleScroll();
    void CheckAutoTurnTab();
    Weak<TargetUiTutorialTap> GetChestTutorialUi() const;

    Weak<DynamicScrollViewData> dynamicScrollViewData;
    std::vector<ShopTabToggle> tabToggles;
    Weak<ChestShopPanel> chestShopPanel;
    Weak<GoldShopPanel> goldShopPanel;
    Weak<CashShopPanel> cashShopPanel;
    Weak<TargetUiTutorialTap> _targetUiTutorial_Chest;

    ShopCashTabType _requestedTab = ShopCashTabType::CHEST;
    std::vector<TabLimit> _tabShopLimit;  ///< From the top down.
    bool _isUnlockChest = false;
    bool _setupComplete = false;  ///< Since the shop came into view, so that a jump can be seen.
    bool _isAutoScrolling = false;
    float _scrollDuration = 0.4f;
    Tween _jump;
};

}  // namespace menu
