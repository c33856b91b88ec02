/*
 * Simulates launches of the game at chosen local times and reads the reminder plan back from its
 * JSON file. StartAt fixes the clock, replaces the notification manager and raises the event that
 * ends loading; Plan then groups the planned times by day. Login history survives from one StartAt
 * to the next within a test, so the order of the launches matters. The tests cover habits on
 * weekdays and weekends, unreadable settings, the permission question and the developer tools.
 */
#include <cstdlib>
#include <map>

#include "common/events/static_event_broker.h"
#include "data/config/profile_queries.h"
#include "data/records/player/notification_config.h"
#include "engine/json/json.h"
#include "engine/platform/preferences.h"
#include "engine/text/format.h"
#include "engine/text/parse.h"
#include "services/notifications/android_notifications_manager.h"
#include "services/notifications/local_notification_service.h"
#include "services/notifications/notification_debugging.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/game/analytics_lines.h"
#include "tests/support/game/root_test.h"

namespace services {
namespace {

/// A phone in central Europe, where the clocks go forward on Sunday the 29th of March 2026.
class Reminders : public test::WithRoot<test::GuiTest> {
protected:
    // Set in the constructor so that the zone is in place before SetUp starts the game.
    Reminders() { UseTimeZone("CET-1CEST,M3.5.0,M10.5.0/3"); }
    ~Reminders() override { UseTimeZone(nullptr); }

    void SetUp() override {
        WithRoot::SetUp();
        // Permission is already granted here, so the question does not come up unless a test
        // deletes this file.
        Files::Write(PlanFile(), R"({"IsAllowed": true})");
    }

    static Files::Path PlanFile() { return Platform::PersistentFolder() / LocalNotificationService::FileName; }

    /// The player opens the game at that local time.
    void StartAt(std::string_view localTime) {
        const auto local = ParseDateTime(localTime).value();
        // One hour is the zone's winter offset, so the offset is looked up close to the true UTC
        // time. For 14:00 on March 29 the lookup uses 13:00, finds two hours and gives 12:00 UTC.
        const auto utc = local - Device::UtcOffset(local.AddHours(-1));
        // The clock stands still at this moment, however many frames run afterwards.
        DateTime::SetUtcClock([utc] { return utc; });
        // The old manager has to go first, so that the new one starts as it would on a fresh
        // launch.
        if (const auto last = AndroidNotificationsManager::Instance()) DestroyNow(last->GetObject());
        LoadObjects("{name: Reminders, AndroidNotificationsManager: {}}");
        RunFrames(2);
        Broker().OnFinishLoadingEveryEvents.Raise();
        RunFrames(3);
    }

    /// The times of each planned day, in order: {"03-25": "08:10 20:30"}.
    static std::map<std::string, std::string> Plan() {
        std::map<std::string, std::string> plan;
        const auto file = Json::Parse(Files::ReadText(PlanFile()));
        for (const auto& planned : file["Notifications"].AsArray()) {
            const auto time = planned["Time"].AsText();
            // From a time such as 2026-03-25T08:10:00, positions 5 to 9 give the day 03-25 and
            // positions 11 to 15 give 08:10. The year is dropped, so the map sorts correctly
            // within one year only.
            auto& day = plan[time.substr(5, 5)];
            day += (day.empty() ? "" : " ") + time.substr(11, 5);
        }
        return plan;
    }

private:
    static void UseTimeZone(const char* zone) {
        zone ? setenv("TZ", zone, 1) : unsetenv("TZ");
        // Makes the C library read TZ again after the change.
        tzset();
    }
};

TEST_F(Reminders, ComeWhenThePlayerIsUsedToPlay) {
    constexpr const char* usual = "12:00 19:30";

    StartAt("2026-03-24 08:10");  // A Tuesday.
    auto plan = Plan();
    // The plan covers 30 days and starts tomorrow, never today.
    EXPECT_EQ(plan.size(), 30U);
    EXPECT_EQ(plan.begin()->first, "03-25");
    EXPECT_EQ(plan["03-25"], "08:10");
    // A Saturday. The only login so far was on a weekday, so the default times apply, while Monday
    // the 30th follows the login.
    EXPECT_EQ(plan["03-28"], usual);
    EXPECT_EQ(plan["03-30"], "08:10");

    StartAt("2026-03-24 10:00");  // Too soon after the first to count.
    StartAt("2026-03-24 20:30");
    plan = Plan();
    EXPECT_EQ(plan["03-25"], "08:10 20:30");
    // The last of the 30 days, counted from March 25.
    EXPECT_EQ(plan["04-23"], "08:10 20:30");

    StartAt("2026-03-28 09:00");  // A Saturday. It says nothing about the other days.
    StartAt("2026-03-29 14:00");
    plan = Plan();
    EXPECT_EQ(plan.begin()->first, "03-30");
    EXPECT_EQ(plan["03-30"], "08:10 20:30");
    // The Saturday login shapes the next Saturday and the Sunday login the next Sunday. By April
    // 11 neither applies any more and the defaults return.
    EXPECT_EQ(plan["04-04"], "09:00");
    EXPECT_EQ(plan["04-05"], "14:00");
    EXPECT_EQ(plan["04-11"], usual);

    StartAt("2026-04-01 06:00");
    StartAt("2026-04-01 09:00");
    StartAt("2026-04-01 12:00");
    StartAt("2026-04-01 15:00");  // A fourth login is not kept.
    EXPECT_EQ(Plan()["04-02"], "06:00 09:00 12:00");
}

TEST_F(Reminders, FollowTheDesignAndForgetWhatCannotBeRead) {
    // Neither stored value can be parsed in full; planning has to go on regardless.
    Preferences::SetString("LastLoginTime", "yesterday");
    Preferences::SetString("ScheduledNotificationIds", "4,five,6");
    const auto config = ConfigData::GetNotificationConfig();
    config->OfflineDefaultSchedule->Timestamps = {"noon", "18:15"};
    StartAt("2026-03-28 09:00");
    // A Monday without any weekday login, so it takes the default schedule, from which the
    // unreadable "noon" is dropped.
    EXPECT_EQ(Plan()["03-30"], "18:15");

    config->OfflineNotifications.Clear();
    StartAt("2026-03-29 09:00");
    EXPECT_TRUE(Plan().empty());
    // The fallback "none" would show that the key is missing. The list has been stored, with
    // nothing in it.
    EXPECT_EQ(Preferences::GetString("ScheduledNotificationIds", "none"), "");
}

TEST_F(Reminders, AskForThePermissionOnce) {
    // Without the file no answer is on record, so the next start asks.
    Files::Delete(PlanFile());
    StartAt("2026-03-24 08:10");
    Tap("Refuse");
    RunFrames(3);
    EXPECT_EQ(INotificationService::Current()->Permission(), NotificationPermission::Denied);
    // The leading space is part of the value that is sent.
    EXPECT_EQ(test::AnalyticsLines("pop_up_noti").at(0)["action"], " don't allow");

    StartAt("2026-03-25 08:10");
    EXPECT_FALSE(ScreenReader::Find("Refuse"));
    EXPECT_EQ(test::AnalyticsLines("pop_up_noti").size(), 1U);
}

TEST_F(Reminders, CanBeTriedOutByDevelopers) {
    StartAt("2026-03-24 08:10");
    const auto tools = Spawn<AndroidNotificationsDebuger>();
    tools->PrintLoginHistoryMenu();
    tools->GetNotificationStatusMenu();
    tools->SendTestNotificationMenu();
    RunFrames(2);
    // Regular plans begin tomorrow, so an entry for today can only come from the test
    // notification.
    EXPECT_EQ(Plan()["03-24"], "08:10");

    tools->ResetAllDataMenu();
    tools->RescheduleNotifications();
    RunFrames(2);
    // The reset forgets the 08:10 login, and the new plan falls back to the default times.
    EXPECT_EQ(Plan()["03-25"], "12:00 19:30");

    // The two calls differ only in "SDK", which is enough to mark an emulator.
    EXPECT_TRUE(EmulatorNotificationHelper::IsEmulator("Pixel SDK", "mine"));
    EXPECT_FALSE(EmulatorNotificationHelper::IsEmulator("Pixel", "mine"));
}

}  // namespace
}  // namespace services
