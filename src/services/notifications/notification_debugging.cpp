/*
 * Lets a developer drive the notification manager by hand and read its state in the log. The
 * buttons call the manager's own methods on the player's real Preferences and plan, so their
 * effects stay after the test. The emulator helper recognises an emulator by the device's names
 * and adjusts a single notification before it is sent.
 */
#include "services/notifications/notification_debugging.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/platform/device.h"
#include "engine/platform/preferences.h"
#include "engine/text/format.h"
#include "engine/text/strings.h"
#include "services/notifications/android_notifications_manager.h"

namespace services {

using Manager = AndroidNotificationsManager;

DESCRIBE(AndroidNotificationsDebuger, METHOD(TestRecordLoginMenu), METHOD(PrintLoginHistoryMenu),
         METHOD(ResetAllDataMenu), METHOD(OpenNotificationSettingsMenu), METHOD(SendTestNotificationMenu),
         METHOD(CheckBlueStacksCompatibilityMenu), METHOD(GetNotificationStatusMenu), METHOD(RescheduleNotifications));

void AndroidNotificationsDebuger::TestRecordLoginMenu() {
    // The usual limits hold: a second press within 3 hours adds nothing to the history and only
    // moves the last login. The plan is not renewed.
    Manager::Instance()->RecordLogin();
}

void AndroidNotificationsDebuger::PrintLoginHistoryMenu() {
    constexpr int week = 7;
    const auto today = Device::LocalNow().Date();
    // Counts down so that the oldest day is logged first, eight lines in all with today last.
    for (int back = week; back >= 0; --back) {
        std::vector<std::string> times;
        // A time of day is only a span, so it is added to a midnight to be formatted as a clock
        // time. Which day that is does not show.
        for (const auto time : Manager::LoginTimesOf(today.AddDays(-back)))
            times.push_back(Format("{0:HH:mm}", today + time));
        Log::Info("{}: {}", Format("{0:yyyy-MM-dd}", today.AddDays(-back)),
                  times.empty() ? "N/A" : Strings::Join(", ", times));
    }
}

void AndroidNotificationsDebuger::ResetAllDataMenu() {
    const auto today = Device::LocalNow().Date();
    // Covers the 30 days that the history keeps. The days ahead can hold logins only if the clock
    // has stood later than now.
    for (int day = -30; day <= 7; ++day) Manager::ResetLoginForDate(today.AddDays(day));
    Preferences::DeleteKey(Manager::LAST_LOGIN_KEY);
    // Comes last because it also saves the Preferences, and with them the deletions above.
    Manager::Instance()->ClearAllNotifications();
}

void AndroidNotificationsDebuger::OpenNotificationSettingsMenu() {
    EmulatorNotificationHelper::RequestNotificationPermission();
}

// The manager does not learn this id, so GetNotificationStatusMenu leaves it out of its counts.
// The next rescheduling still removes it through CancelAll.
void AndroidNotificationsDebuger::SendTestNotificationMenu() {
    LocalNotification notification{.Title = "Test Notification",
                                   .Text = "This is a test notification",
                                   .SmallIcon = "icon_small",
                                   .LargeIcon = "icon_large",
                                   .FireTime = Device::LocalNow().AddSeconds(5)};
    // Before the sending, since Send takes the notification by value and would miss later changes.
    EmulatorNotificationHelper::ConfigureForEmulator(notification);
    INotificationService::Current()->Send(notification, Manager::Instance()->ChannelId());
}

void AndroidNotificationsDebuger::CheckBlueStacksCompatibilityMenu() {
    // Logs the two texts that IsEmulator searches, and the operating system with them.
    Log::Info("{}, {}, {}", Device::Model(), Device::Name(), Device::OperatingSystem());
}

void AndroidNotificationsDebuger::GetNotificationStatusMenu() {
    const auto service = INotificationService::Current();
    const auto& ids = Manager::Instance()->ScheduledNotificationIds();
    // Remembered ids include those whose time has passed: of 60 remembered with 12 already due, 48
    // are planned.
    const auto planned = std::ranges::count_if(ids, [&](int id) { return service->IsScheduled(id); });
    Log::Info("Notifications: {}, {} remembered, {} planned, on the channel {}", EnumName(service->Permission()),
              ids.size(), planned, Manager::Instance()->ChannelId());
}

void AndroidNotificationsDebuger::RescheduleNotifications() {
    // Plans from the last login as it is stored and records no new one.
    Manager::Instance()->ScheduleDailyNotifications();
    Log::Info("Notifications rescheduled");
}

void NotificationDebuger::LogNotificationStatus() {
    const auto service = INotificationService::Current();
    Log::Info("Status: {}", service->IsScheduled(0) ? "Scheduled" : "Unknown");
    Log::Info("Permission: {}", EnumName(service->Permission()));
}

bool EmulatorNotificationHelper::IsRunningOnEmulator() {
    return IsEmulator(Device::Model(), Device::Name());
}

bool EmulatorNotificationHelper::IsEmulator(std::string_view model, std::string_view deviceName) {
    // One lower-case text lets a single search cover both names, so the entries below must be in
    // lower case as well. The model "Android SDK built for x86" matches "sdk". The blank keeps a
    // match from forming across the two.
    const auto device = Strings::ToLower(model) + " " + Strings::ToLower(deviceName);
    const auto names = {"sdk", "emulator", "bluestacks"};
    return std::ranges::any_of(names, [&](const char* name) { return Strings::Contains(device, name); });
}

void EmulatorNotificationHelper::ConfigureForEmulator(LocalNotification& notification) {
    // On other devices the notification stays exactly as the caller made it.
    if (!IsRunningOnEmulator()) return;
    notification.ShouldAutoCancel = true;
    notification.UsesStopwatch = false;
    notification.ShowTimestamp = true;
    notification.ShowInForeground = true;
    Log::Info("Applied emulator config");
}

void EmulatorNotificationHelper::RequestNotificationPermission() {
    // The success is logged only if opening the settings raised no error.
    if (Guarded("Failed to open settings", [] { INotificationService::Current()->OpenSettings(); }))
        Log::Info("Opened notification settings");
}

}  // namespace services
