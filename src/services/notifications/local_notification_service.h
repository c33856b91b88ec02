#pragma once

#include <optional>
#include <vector>

#include "services/notifications/notification_service.h"

namespace services {

/// Stands in for the phone: a card asks for the permission, and "notifications.json" in the data folder says what would
/// be shown when. Nothing is posted to the desktop.
class LocalNotificationService : public INotificationService, public Tracked {
public:
    static constexpr std::string_view FileName = "notifications.json";

    struct Planned {
        DESCRIBED(Planned);

        int Id = 0;
        std::string Time;  ///< Local, as in "2026-03-09 08:30:00".
        std::string Title;
        std::string Text;
    };
    struct Plan {
        DESCRIBED(Plan);

        std::optional<bool> IsAllowed;  ///< Absent until the player has decided.
        std::string Channel;
        int LastId = 0;
        std::vector<Planned> Notifications;
    };

    LocalNotificationService();

    NotificationPermission Permission() const override;
    Task<NotificationPermission> RequestPermission() override;
    void OpenSettings() override { Ask(); }

    void RegisterChannel(NotificationChannel channel) override;
    int Send(LocalNotification notification, const std::string& channelId) override;
    bool IsScheduled(int id) const override;
    void Cancel(int id) override;
    void CancelAll() override;

private:
    Task<> Ask();
    /// In the next frame, since a whole month is planned at once.
    Task<> SaveSoon();

    Plan _plan;
    bool _isSaving = false;
};

}  // namespace services
