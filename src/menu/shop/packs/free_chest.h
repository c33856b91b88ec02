#pragma once

#include "engine/tasks/cancellation.h"
#include "menu/shared/red_dots/notification_node.h"
#include "menu/shared/tutorial_targets/target_ui_tutorial.h"
#include "menu/shop/packs/chest_pack_base.h"

namespace menu {

/// The chest that is free once a day. After that, ads open a few more.
class FreeChest : public ChestPackBase {
public:
    DESCRIBED(FreeChest);

    void SetData(Shared<ChestItem> chestItem, String popupID) override;
    /// Shows the claims that are left, and waits for the next free one.
    void InitializeCountdown();

    void OnClaimFreeClick();
    void OnWatchAdsClick() { WatchAds(); }

    Weak<menu::TargetUiTutorialTap> TargetUiTutorial() const { return _targetUiTutorial; }

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDestroyed() override;

    void ButtonSetActive(bool isActive) override;
    void HandleSuccessfulResponse() override { InitializeCountdown(); }
    ChestClaimInfo Claims() const;
    Task<> WatchAds();

    Weak<Button> freeButton;
    Weak<Button> adsButton;
    Weak<Text> countDownText;
    Weak<SceneObject> countDownGroup;
    Weak<SceneObject> watchAdsInfoObject;
    Weak<Text> watchsAdsText;  ///< The claims for ads that are left, of how many.
    Weak<SceneObject> freeChestText;
    Weak<TargetUiTutorialTap> _targetUiTutorial;
    Weak<NotificationNode> freeNotificationNode;
    CancellationSource _countdown;
};

}  // namespace menu
