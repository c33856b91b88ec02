/*
 * Maps the notification settings, the notifications and their schedules to numbered wire fields,
 * the first record holding the other two.
 */
#include "data/records/player/notification_config.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(NotificationConfig, WIRE(1, OfflineDefaultSchedule), WIRE(2, OfflineNotifications));
// Number 2 is skipped.
DESCRIBE(NotificationData, WIRE(1, ID), WIRE(3, Title), WIRE(4, Content), WIRE(5, Schedules));
DESCRIBE(NotiSchedule, WIRE(1, Name), WIRE(2, DaysOfWeek), WIRE(3, Timestamps));

}  // namespace data
