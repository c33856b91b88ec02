#pragma once

#include "data/records/enums/app_enums.h"
#include "data/records/record.h"

namespace data {

struct NotiSchedule;
struct NotificationData;

/// The local notifications that call an absent player back.
struct NotificationConfig {
    DESCRIBED(NotificationConfig);

    Shared<NotiSchedule> OfflineDefaultSchedule{};
    List<Shared<NotificationData>> OfflineNotifications{};  ///< Each notification takes one at random.
};

/// The terms of one notification.
struct NotificationData {
    DESCRIBED(NotificationData);

    int ID{};
    String Title{};
    List<String> Content{};  ///< Only the first is shown.
    List<Shared<NotiSchedule>> Schedules{};
};

/// When notifications are posted.
struct NotiSchedule {
    DESCRIBED(NotiSchedule);

    String Name{};
    DayOfWeekType DaysOfWeek{};
    List<String> Timestamps{};  ///< Times of day, as "08:30" or "20:00:00".
};

}  // namespace data
