#pragma once

#include "data/records/enums/social_enums.h"
#include "data/records/social/chat.h"
#include "menu/shared/red_dots/notification_node.h"
#include "ui/layers/show_layer_data.h"

namespace menu {

/// Decides the red dots of the shortcuts beside the main screens.
class MainMenuNotification : public Component {
public:
    DESCRIBED(MainMenuNotification);

private:
    void WhenStarted() override;
    void WhenDestroyed() override;

    /// What the player has done on another screen shows when a main screen comes back.
    void OnShowLayerComplete(Shared<ShowLayerData> shown);
    void OnGetNotification(NotificatonType type, String friendId);
    void OnReceivedMessage(String hubName, Shared<ChatItemData> message);
    /// The link to the social server has come up, at the start often after the home.
    void OnReceivedChatHistory(String hubName);
    void UpdateSingleFriendStatus(String friendId, FriendStatus status);

    /// At the start, and again when the server's state of the player has come later than the home.
    void Initialize();
    Task<> InitializeDailyGift();
    Task<> InitializeDailyMission();
    Task<> InitializeMailBox();
    Task<> InitializeFriends();
    /// By the list of friends: a notice may come after its request has been answered, as when two requests cross.
    Task<> CountRequests();
    Task<> InitializePrivateChats();
    Task<> InitializeMarket();

    void ShowFriendDot();

    Weak<NotificationNode> dailyGiftNotificationNode;
    Weak<NotificationNode> dailyMissionNotificationNode;
    Weak<NotificationNode> mailBoxNotificationNode;
    Weak<NotificationNode> friendNotificationNode;
    Weak<NotificationNode> marketNotificationNode;
    Weak<NotificationNode> galleryNotificationNode;
};

}  // namespace menu
