#pragma once

#include "menu/shared/red_dots/notification_node.h"
#include "ui/layers/show_layer_data.h"

namespace menu {

/// Lights the shop's dot while something free waits there.
class BottomBarNotification : public Component {
public:
    DESCRIBED(BottomBarNotification);

private:
    void WhenStarted() override;
    void WhenDestroyed() override;
    /// Something becomes free by the clock, and stops being so by a claim.
    void EachFrame() override;
    void OnShowLayerComplete(Shared<ShowLayerData>) { InitializeShopFreeNotificationState(); }
    void InitializeShopFreeNotificationState();

    Weak<NotificationNode> shopFreeNotificationNode;
    bool _wasFree = false;
};

/// Lights the dot of ranked play while the reward of a reached milestone waits to be claimed.
class LeaderBoardNotification : public Component {
public:
    DESCRIBED(LeaderBoardNotification);

private:
    void WhenStarted() override;
    void WhenDestroyed() override;
    /// Rewards are reached and claimed on other screens.
    void OnShowLayerComplete(Shared<ShowLayerData> shown);
    Task<> LoadLeaderBoardNotification();

    Weak<NotificationNode> rankRewardNotificationNode;
};

}  // namespace menu
