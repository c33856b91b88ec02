/*
 * Keeps the planned notifications in memory and mirrors them in a JSON file, which the constructor
 * reads back at the next start. Changes to the plan go through SaveSoon, which gathers the changes
 * of a frame into one write. The player's decision is part of the same plan, so it outlasts a
 * restart too.
 */
#include "services/notifications/local_notification_service.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/json/json_convert.h"
#include "engine/platform/device.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/tasks/wait.h"
#include "engine/text/format.h"
#include "services/system_cards/system_card.h"

namespace services {

DESCRIBE_ENUM(NotificationPermission, RequestPending, Allowed, Denied);
DESCRIBE(LocalNotificationService::Planned, FIELD(Id), FIELD(Time), FIELD(Title), FIELD(Text));
DESCRIBE(LocalNotificationService::Plan, FIELD(IsAllowed), FIELD(Channel), FIELD(LastId), FIELD(Notifications));

namespace {

Files::Path PlanPath() {
    return Platform::PersistentFolder() / LocalNotificationService::FileName;
}

// Fixed width with the largest unit first, so comparing two such texts as strings also compares
// their times. IsScheduled depends on this.
std::string TimeText(DateTime time) {
    return Format("{0:yyyy-MM-dd HH:mm:ss}", time);
}

}  // namespace

Shared<INotificationService>& INotificationService::Current() {
    // Made on first use and returned by reference, so that assigning to the result replaces the
    // service.
    auto& service = Global<Shared<INotificationService>>();
    if (!service) service = New<LocalNotificationService>();
    return service;
}

LocalNotificationService::LocalNotificationService() {
    // Without a file the plan keeps its defaults, and the permission counts as not yet asked for.
    if (!Files::Exists(PlanPath())) return;
    Guarded("Reading the planned notifications", [&] { _plan = FromJson<Plan>(Files::ReadText(PlanPath())); });
}

NotificationPermission LocalNotificationService::Permission() const {
    if (!_plan.IsAllowed) return NotificationPermission::RequestPending;
    return *_plan.IsAllowed ? NotificationPermission::Allowed : NotificationPermission::Denied;
}

Task<NotificationPermission> LocalNotificationService::RequestPermission() {
    if (!_plan.IsAllowed) co_await Ask();
    co_return Permission();
}

Task<> LocalNotificationService::Ask() {
    const auto answer = co_await SystemCard::Ask("SystemCards/Notifications");
    // Only whether there is an answer matters: none counts as a refusal. OpenSettings comes here
    // directly and so asks again after a decision.
    _plan.IsAllowed = answer.has_value();
    SaveSoon();
}

void LocalNotificationService::RegisterChannel(NotificationChannel channel) {
    _plan.Channel = channel.Name;
    SaveSoon();
}

int LocalNotificationService::Send(LocalNotification notification, const std::string&) {
    // The number goes up before it is used, so the first id is 1. It is saved with the plan and
    // CancelAll leaves it alone, so ids are not used twice.
    _plan.Notifications.push_back(
        {++_plan.LastId, TimeText(notification.FireTime), notification.Title, notification.Text});
    SaveSoon();
    return _plan.LastId;
}

bool LocalNotificationService::IsScheduled(int id) const {
    const auto planned = std::ranges::find(_plan.Notifications, id, &Planned::Id);
    // An entry stays in the list once its time has come, but no longer counts as scheduled.
    return planned != _plan.Notifications.end() && planned->Time > TimeText(Device::LocalNow());
}

void LocalNotificationService::Cancel(int id) {
    std::erase_if(_plan.Notifications, [id](const Planned& planned) { return planned.Id == id; });
    SaveSoon();
}

void LocalNotificationService::CancelAll() {
    _plan.Notifications.clear();
    SaveSoon();
}

Task<> LocalNotificationService::SaveSoon() {
    // The first call of a frame sets the flag and does the writing; those that follow return at
    // once, and their changes are in the plan by then.
    if (std::exchange(_isSaving, true)) co_return;

    co_await NextFrame();
    // Cleared before the write, so that a failed write does not block later saves.
    _isSaving = false;
    Files::Write(PlanPath(), ToJson(_plan, {.Indented = true}));
}

}  // namespace services
