/*
 * Turns the hours at which the player has logged in into a month of planned notifications. Once
 * loading has finished, StartLoginRecord settles the permission, waits for the config, records
 * this login and then replaces the old plan. The history lives in Preferences as a count and
 * numbered times for each day, and planning reads back what recording wrote, so recording has to
 * come first. The ids of the plan are held in a member and saved in Preferences too, which lets a
 * later run cancel them.
 */
#include "services/notifications/android_notifications_manager.h"

#include "common/events/static_event_broker.h"
#include "common/text/ui_text_content.h"
#include "data/config/config_store.h"
#include "data/config/profile_queries.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/platform/preferences.h"
#include "engine/tasks/wait.h"
#include "engine/text/format.h"
#include "engine/text/parse.h"
#include "engine/text/strings.h"
#include "services/analytics/tracking.h"

namespace services {

DESCRIBE(AndroidNotificationsManager, FIELD(channelId), FIELD(channelName), FIELD(channelDescription));

namespace {

constexpr int DaysBack = 30;
constexpr int DaysAhead = 30;
// Also the highest number whose time key ResetLoginForDate deletes. A lower value would leave keys
// with higher numbers behind.
constexpr int MostLoginsADay = 3;

bool IsWeekend(DateTime date) {
    return date.Weekday() == DayOfWeek::Saturday || date.Weekday() == DayOfWeek::Sunday;
}

/// With the clock's offset at that moment, as in "2026-03-09T08:30:00.0000000+01:00".
std::string RoundTripText(DateTime local) {
    // Taking the offset off the local time gives the moment in UTC, and the offset at that moment
    // is the one that is written.
    const auto offset = Device::UtcOffset(local - Device::UtcOffset(local));
    const auto minutes = static_cast<int>(offset.TotalMinutes());
    // The ticks within the second fill the seven decimals. The sign is written apart from the
    // digits, so that hours and minutes are both taken from the absolute value: -210 minutes
    // become "-03:30".
    return Format("{0:yyyy-MM-dd}T{0:HH:mm:ss}", local) +
           fmt::format(".{:07}{}{:02}:{:02}", local.Ticks() % TimeSpan::TicksPerSecond, minutes < 0 ? '-' : '+',
                       std::abs(minutes) / 60, std::abs(minutes) % 60);
}

// Nothing if the text does not parse as a date. Otherwise the moment is given by the device's
// present local clock, whatever offset it was stored with.
std::optional<DateTime> StoredTime(const std::string& key) {
    const auto utc = ParseDateTime(Preferences::GetString(key));
    return utc ? std::optional(Device::ToLocalTime(*utc)) : std::nullopt;
}

// The time of day is cut off first, so each moment of a day leads to the same key.
std::string CountKey(DateTime date) {
    return AndroidNotificationsManager::LOGIN_COUNT_KEY.data() + RoundTripText(date.Date());
}

/// Of the day's login `number`, from 1.
std::string TimeKey(DateTime date, int number) {
    // The second login of 9 March 2026 has a key like
    // "LastLoginTime_2026-03-09T00:00:00.0000000+01:00_2".
    return fmt::format("{}{}_{}", AndroidNotificationsManager::LAST_LOGIN_TIME_KEY_PREFIX, RoundTripText(date.Date()),
                       number);
}

int CountLogins(DateTime date) {
    return Preferences::GetInt(CountKey(date));
}

}  // namespace

void AndroidNotificationsManager::WhenStarted() {
    // Its question would otherwise lie over the loading screen, the first race and the car that it wins.
    Broker().OnFinishLoadingEveryEvents += Bind(this, &AndroidNotificationsManager::StartLoginRecord);
}

Task<> AndroidNotificationsManager::StartLoginRecord() {
    // Taken off before the first wait, so that the event cannot start a second run while this one
    // is still waiting.
    Broker().OnFinishLoadingEveryEvents -= Bind(this, &AndroidNotificationsManager::StartLoginRecord);
    co_await RequestPermission();
    co_await WaitCarConfigInitialization();
    GetNotiConfigData();
    InitializeNotificationChannel();
    // Before the planning, which counts its days from the last login that is saved here.
    RecordLogin();
    // Brings back the ids of the previous run, since the planning begins by cancelling them.
    LoadScheduledNotificationIds();
    ScheduleDailyNotifications();
}

Task<> AndroidNotificationsManager::RequestPermission() {
    const auto service = INotificationService::Current();
    // Read before the question, because afterwards the permission is no longer pending. Only a
    // first decision is reported.
    const bool isFirstDecision = service->Permission() == NotificationPermission::RequestPending;
    _permissionStatus = co_await service->RequestPermission();
    if (!isFirstDecision) co_return;

    co_await NextFrame(DestructionToken());
    // The reports know this answer by a name that begins with a blank.
    FirebaseManager::LogNotifyPopupUserDecision(_permissionStatus == NotificationPermission::Allowed ? "allow"
                                                                                                     : " don't allow");
}

// GetNotiConfigData reads the config without checking for it, so it must not run before this has
// ended.
Task<> AndroidNotificationsManager::WaitCarConfigInitialization() {
    if (!ConfigData::GetConfigData())
        co_await WaitUntil([] { return static_cast<bool>(ConfigData::GetConfigData()); }, DestructionToken());
}

void AndroidNotificationsManager::GetNotiConfigData() {
    const auto config = ConfigData::GetNotificationConfig();
    notificationContents = config->OfflineNotifications;
    // The times are appended to the list, so a second call would double the defaults. A timestamp
    // that does not parse is left out.
    for (const auto& timestamp : config->OfflineDefaultSchedule->Timestamps) {
        if (const auto time = ParseTimeSpan(timestamp.Str())) defaultNotificationTimes.push_back(*time);
    }
}

void AndroidNotificationsManager::InitializeNotificationChannel() {
    Guarded("Registering the notification channel", [this] {
        INotificationService::Current()->RegisterChannel(
            {.Id = channelId, .Name = channelName, .Description = channelDescription});
    });
}

void AndroidNotificationsManager::RecordLogin(DateTime now) {
    const auto today = now.Date();
    // Read before it is overwritten below, since both the clearing and the test for an absence
    // need the previous login.
    const auto lastLogin = StoredTime(std::string(LAST_LOGIN_KEY));
    if (lastLogin) ForgetLoginsBefore(today.AddDays(-DaysBack), lastLogin->Date());
    // A login on the day before is no absence: after 9 March, 10 March gives 1 and 11 March gives
    // 2. Even after an absence, today's entry is set to zero only if none of the 30 days before
    // has a login.
    const bool wasAway = !lastLogin || (today - lastLogin->Date()).Days() > 1;
    if (wasAway && FindNearestLoginDate(today) == DateTime::MinValue()) ResetLoginForDate(today);

    if (CanRecordLogin(today, now)) RecordLoginForDate(today, now);
    // Moves on even if CanRecordLogin has refused this login, because the plan starts from the
    // last visit and not from the last recorded one.
    Preferences::SetString(LAST_LOGIN_KEY, RoundTripText(now));
    Preferences::Save();
}

void AndroidNotificationsManager::ForgetLoginsBefore(DateTime first, DateTime lastLogin) {
    // Walks back from the last login, as older days were cleared when that one was recorded. On 31
    // July `first` is 1 July; with a last login on 20 July the loop covers 20 July to 20 June and
    // forgets 20 to 30 June.
    for (int back = 0; back <= DaysBack; ++back) {
        const auto date = lastLogin.AddDays(-back);
        if (date >= first) continue;
        ResetLoginForDate(date);
        // After the reset, which writes a count of 0 under this same key.
        Preferences::DeleteKey(CountKey(date));
    }
}

bool AndroidNotificationsManager::CanRecordLogin(DateTime date, DateTime time) {
    constexpr double hoursBetween = 3;
    const int count = CountLogins(date);
    if (count >= MostLoginsADay) return false;

    // The count is also the number of the latest login. With logins at 08:00 and 12:00 it reads
    // number 2, so 14:59 is refused and 15:00 becomes the third. A time that cannot be read does
    // not block a new login.
    const auto latest = StoredTime(TimeKey(date, count));
    return count == 0 || !latest || (time - *latest).TotalHours() >= hoursBetween;
}

// Checks neither the limit nor the interval and does not save. The caller asks CanRecordLogin
// first and calls Preferences::Save afterwards.
void AndroidNotificationsManager::RecordLoginForDate(DateTime date, DateTime time) {
    const int count = CountLogins(date) + 1;
    Preferences::SetInt(CountKey(date), count);
    Preferences::SetString(TimeKey(date, count), RoundTripText(time));
}

// Deletes each possible number whatever the count says, so no time outlives a wrong count. The
// count itself stays as 0, which reads as a day without logins.
void AndroidNotificationsManager::ResetLoginForDate(DateTime date) {
    Preferences::SetInt(CountKey(date), 0);
    for (int number = 1; number <= MostLoginsADay; ++number) Preferences::DeleteKey(TimeKey(date, number));
}

DateTime AndroidNotificationsManager::FindNearestLoginDate(DateTime today) {
    // Starts with yesterday and goes back, so the first hit is the latest day.
    for (int back = 1; back <= DaysBack; ++back) {
        if (CountLogins(today.AddDays(-back)) > 0) return today.AddDays(-back);
    }
    return DateTime::MinValue();
}

std::vector<TimeSpan> AndroidNotificationsManager::LoginTimesOf(DateTime date) {
    std::vector<TimeSpan> times;
    for (int number = 1; number <= CountLogins(date); ++number) {
        // A time that cannot be read is skipped, so the list can be shorter than the count.
        if (const auto login = StoredTime(TimeKey(date, number))) times.push_back(login->TimeOfDay());
    }
    return times;
}

void AndroidNotificationsManager::LoadScheduledNotificationIds() {
    scheduledNotificationIds.clear();
    for (const auto& id : Strings::Split(Preferences::GetString(NOTIFICATION_IDS_KEY), ",")) {
        // Pieces that are not numbers are dropped, so a damaged entry costs only its own id.
        if (const auto number = ParseNumber<int>(id)) scheduledNotificationIds.push_back(*number);
    }
}

void AndroidNotificationsManager::SaveScheduledNotifications() const {
    std::vector<std::string> ids;
    for (const int id : scheduledNotificationIds) ids.push_back(std::to_string(id));
    Preferences::SetString(NOTIFICATION_IDS_KEY, Strings::Join(",", ids));
    Preferences::Save();
}

void AndroidNotificationsManager::ScheduleDailyNotifications() {
    // Must come before the new ids are added, or the new plan would be cancelled with the old one.
    ClearAllScheduledNotifications();
    if (const auto lastLogin = StoredTime(std::string(LAST_LOGIN_KEY))) {
        const auto weekdayTimes = TimesForWeekdays(lastLogin->Date());
        for (int ahead = 1; ahead <= DaysAhead; ++ahead) {
            const auto date = lastLogin->Date().AddDays(ahead);
            // A weekend day repeats the same day one week earlier, while all weekdays share one
            // list. After a last login on Wednesday 4 March 2026, Saturday 7 March takes the hours
            // of 28 February. Where no hours are found, the default ones are used.
            const auto weekendTimes = LoginTimesOf(date.AddDays(-7));
            const auto& habit = IsWeekend(date) ? weekendTimes : weekdayTimes;
            ScheduleNotificationsForDate(date, habit.empty() ? defaultNotificationTimes : habit);
        }
    } else {
        // Without a last login the plan begins today, not on the day after, and uses the default
        // hours.
        const auto today = Device::LocalNow().Date();
        for (int ahead = 0; ahead < DaysAhead; ++ahead)
            ScheduleNotificationsForDate(today.AddDays(ahead), GenerateNotificationTimes());
    }
    SaveScheduledNotifications();
}

// Takes the latest weekday with logins, beginning with the day of the last login itself. If that
// was Sunday 8 March 2026, Sunday and Saturday are passed over and Friday 6 March is tried next.
std::vector<TimeSpan> AndroidNotificationsManager::TimesForWeekdays(DateTime lastLogin) const {
    for (int back = 0; back < DaysBack; ++back) {
        const auto date = lastLogin.AddDays(-back);
        if (!IsWeekend(date) && CountLogins(date) > 0) return LoginTimesOf(date);
    }
    return defaultNotificationTimes;
}

void AndroidNotificationsManager::ScheduleNotificationsForDate(DateTime date, const std::vector<TimeSpan>& times) {
    for (const auto time : times) {
        const auto fireTime = date.Date() + time;
        // Hours that have already passed are dropped, which matters when the plan includes today
        // or the last login lies some days back.
        if (fireTime > Device::LocalNow()) ScheduleNotification(fireTime);
    }
}

void AndroidNotificationsManager::ScheduleNotification(DateTime fireTime) {
    // Without contents there is nothing to draw from, so no notification is planned.
    if (notificationContents.IsEmpty()) return;

    const auto content = notificationContents[_texts.Range(0, notificationContents.Count())];
    Guarded("Scheduling a notification", [&] {
        const auto service = INotificationService::Current();
        const int id = service->Send({.Title = UITextContent::GetI2(content->Title.Str()),
                                      .Text = UITextContent::GetI2(content->Content.First().Str()),
                                      .SmallIcon = "icon_small",
                                      .LargeIcon = "icon_large",
                                      .Group = "game_notifications",
                                      .FireTime = fireTime,
                                      .ShowTimestamp = true},
                                     channelId);
        // Only an id that the service confirms as still to come is remembered.
        if (service->IsScheduled(id)) scheduledNotificationIds.push_back(id);
    });
}

void AndroidNotificationsManager::ClearAllScheduledNotifications() {
    const auto service = INotificationService::Current();
    for (const int id : scheduledNotificationIds) service->Cancel(id);
    scheduledNotificationIds.clear();
    // Also removes what the service holds but this list does not know. The saved ids are not
    // touched here, so the caller has to save afterwards.
    service->CancelAll();
}

void AndroidNotificationsManager::ClearAllNotifications() {
    ClearAllScheduledNotifications();
    SaveScheduledNotifications();
}

}  // namespace services
