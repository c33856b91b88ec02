#pragma once

#include "engine/scene/component.h"
#include "services/notifications/notification_service.h"

namespace services {

/// A developer's buttons for the notifications. Each method is one, and says in the log what it has found or done.
class AndroidNotificationsDebuger : public Component {
public:
    DESCRIBED(AndroidNotificationsDebuger);

    void TestRecordLoginMenu();
    /// Of the last week and today.
    void PrintLoginHistoryMenu();
    /// Forgets the history and the plan.
    void ResetAllDataMenu();
    void OpenNotificationSettingsMenu();
    /// It comes in 5 seconds.
    void SendTestNotificationMenu();
    void CheckBlueStacksCompatibilityMenu();
    void GetNotificationStatusMenu();
    void RescheduleNotifications();
};

namespace NotificationDebuger {

void LogNotificationStatus();

}  // namespace NotificationDebuger

/// Phone emulators leave out some of what a phone does with notifications.
namespace EmulatorNotificationHelper {

bool IsRunningOnEmulator();
bool IsEmulator(std::string_view model, std::string_view deviceName);
/// On an emulator, changes it so that it can be seen there.
void ConfigureForEmulator(LocalNotification& notification);
void RequestNotificationPermission();

}  // namespace EmulatorNotificationHelper

}  // namespace services
