#pragma once

#include <string>
#include <vector>

#include "common/components/singleton.h"
#include "data/records/player/notification_config.h"
#include "engine/math/random.h"
#include "engine/platform/device.h"
#include "services/notifications/notification_service.h"

namespace services {

/// Calls an absent player back. Each time that the menu has loaded, it plans notifications for the next 30 days, at the
/// hours at which the player has been used to play. All dates and times are local.
class AndroidNotificationsManager : public MonoSingleton<AndroidNotificationsManager> {
public:
    DESCRIBED(AndroidNotificationsManager);

    // Preferences. The history of a day has the day's own date in its keys.
    static constexpr std::string_view LAST_LOGIN_KEY = "LastLoginTime";
    static constexpr std::string_view LOGIN_COUNT_KEY = "LoginCount_";
    static constexpr std::string_view LAST_LOGIN_TIME_KEY_PREFIX = "LastLoginTime_";
    static constexpr std::string_view NOTIFICATION_IDS_KEY = "ScheduledNotificationIds";

    /// Everything below, in order. An error ends it.
    Task<> StartLoginRecord();

    Task<> RequestPermission();
    Task<> WaitCarConfigInitialization();
    void GetNotiConfigData();
    void InitializeNotificationChannel();

    /// Adds a login to the day's history, at most three a day and 3 hours apart.
    void RecordLogin(DateTime now = Device::LocalNow());
    static bool CanRecordLogin(DateTime date, DateTime time);
    static void RecordLoginForDate(DateTime date, DateTime time);
    static void ResetLoginForDate(DateTime date);
    /// Nobody asks for them any more. `lastLogin` is the day of the latest one.
    static void ForgetLoginsBefore(DateTime first, DateTime lastLogin);
    /// The latest day before this one with a login, up to 30 days back, or else the earliest date there is.
    static DateTime FindNearestLoginDate(DateTime today);
    /// The times of day of a day's recorded logins.
    static std::vector<TimeSpan> LoginTimesOf(DateTime date);

    void LoadScheduledNotificationIds();
    void SaveScheduledNotifications() const;
    /// Replaces the whole plan.
    void ScheduleDailyNotifications();
    void ScheduleNotificationsForDate(DateTime date, const std::vector<TimeSpan>& times);
    void ScheduleNotification(DateTime fireTime);
    void ClearAllScheduledNotifications();
    void ClearAllNotifications();

    std::vector<TimeSpan> GenerateNotificationTimes() const { return defaultNotificationTimes; }
    const std::vector<int>& ScheduledNotificationIds() const { return scheduledNotificationIds; }
    const std::string& ChannelId() const { return channelId; }

private:
    void WhenStarted() override;

    std::vector<TimeSpan> TimesForWeekdays(DateTime lastLogin) const;

    NotificationPermission _permissionStatus = NotificationPermission::RequestPending;
    List<Shared<NotificationData>> notificationContents;
    std::string channelId = "game_notifications";
    std::string channelName = "Game Notifications";
    std::string channelDescription = "Daily game notifications";
    std::vector<TimeSpan> defaultNotificationTimes;  ///< For a player without a history.
    std::vector<int> scheduledNotificationIds;
    RandomGenerator _texts{static_cast<std::uint64_t>(DateTime::UtcNow().Ticks())};
};

}  // namespace services
