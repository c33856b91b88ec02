#pragma once

#include <string>

#include "engine/core/date_time.h"
#include "engine/core/shared.h"
#include "engine/core/type_of.h"
#include "engine/tasks/task.h"
#include "services/layer.h"

namespace services {

enum class NotificationPermission { RequestPending, Allowed, Denied };
DESCRIBED_ENUM(NotificationPermission);

/// What the player can switch on and off in the phone's settings.
struct NotificationChannel {
    static constexpr int HighImportance = 4;

    std::string Id{};
    std::string Name{};
    std::string Description{};
    int Importance = HighImportance;
};

/// A notification that the phone shows later, also while the game does not run.
struct LocalNotification {
    std::string Title{};
    std::string Text{};
    std::string SmallIcon{};
    std::string LargeIcon{};
    std::string Group{};
    DateTime FireTime{};  ///< By the phone's local clock.
    bool ShouldAutoCancel = false;
    bool UsesStopwatch = false;
    bool ShowTimestamp = false;
    bool ShowInForeground = false;
};

/// The notifications of the phone's operating system. It answers on the main thread.
class INotificationService {
public:
    /// The one in use: a `LocalNotificationService`, unless another is put here before the first scene.
    static Shared<INotificationService>& Current();

    virtual ~INotificationService() = default;

    /// `RequestPending` until the player has decided.
    virtual NotificationPermission Permission() const = 0;
    /// Asks the player, unless they have decided already.
    virtual Task<NotificationPermission> RequestPermission() = 0;
    /// Where the player can change their mind.
    virtual void OpenSettings() = 0;

    virtual void RegisterChannel(NotificationChannel channel) = 0;
    /// The result names it from then on.
    virtual int Send(LocalNotification notification, const std::string& channelId) = 0;
    virtual bool IsScheduled(int id) const = 0;
    virtual void Cancel(int id) = 0;
    virtual void CancelAll() = 0;
};

}  // namespace services
