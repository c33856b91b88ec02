#pragma once

#include "menu/shared/red_dots/notification_node.h"
#include "services/events/slots.h"
#include "ui/layers/show_layer_data.h"

namespace services::EventManager {

/// Looks for rewards anew.
inline constexpr Multicast<> OnLoadLeaderBoardNotification;

}  // namespace services::EventManager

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

/// On the leaderboard's dot: shows it while a reached rank reward waits to be claimed.
class LeaderBoardNotification : public Component {
public:
    DESCRIBED(LeaderBoardNotification);

private:
    void WhenStarted() override;
    void WhenDestroyed() override;
    Task<> LoadLeaderBoardNotification();
};

}  // namespace menu
