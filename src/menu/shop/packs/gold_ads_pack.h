#pragma once

#include "data/records/shop/shop_cash.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/cancellation.h"
#include "menu/shared/red_dots/notification_node.h"
#include "ui/dynamic_list/element.h"

namespace menu {

/// What a pack of the shop's tabs offers.
class ShopRowItem {
public:
    virtual void Setup(Shared<ShopCashItem> item) = 0;

protected:
    ~ShopRowItem() = default;
};

/// Free gold: some comes back every few hours, and meanwhile ads bring more.
class GoldAdsPack : public Component, public ShopRowItem, public IDataLoader {
public:
    DESCRIBED(GoldAdsPack);

    void Setup(Shared<ShopCashItem>) override { LoadFreeGoldData(); }
    void LoadData(const std::any&) override { LoadFreeGoldData(); }
    /// Shows what can be claimed now, and follows it from then on.
    void LoadFreeGoldData();

    void OnClaimFreeGoldClick();
    void OnWatchAdsClick() { WatchAds(); }

private:
    void WhenCreated() override;
    void WhenEnabled() override { LoadFreeGoldData(); }
    void WhenDisabled() override { _countdown.Cancel(); }

    Task<> WatchAds();
    Task<> OnClaimFreeGold(bool hasAds);

    Weak<Text> rewardTxt;
    Weak<Text> timeFreeCountDown;
    Weak<Text> remainingTimeText;  ///< The claims for ads that are left today, of how many.
    Weak<Button> watchAdsButton;
    Weak<Button> freeGoldButton;
    Weak<SceneObject> countdownObject;
    Weak<NotificationNode> freeNotificationNode;
    CancellationSource _countdown;
    bool _isClaiming = false;
};

}  // namespace menu
