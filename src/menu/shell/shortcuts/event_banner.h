#pragma once

#include <optional>

#include "data/records/event/event_data.h"
#include "engine/core/date_time.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/shared/red_dots/notification_node.h"

namespace menu {

/// Leads to something free in the shop, or counts down to it. Or leads to what a live event offers, and counts down to
/// the event's end.
class MM_EventElement : public Component {
public:
    DESCRIBED(MM_EventElement);

    void SetupFreeGoldData();
    void SetupFreeChestData();
    void SetupLiveEvent(Shared<EventData> event);
    /// False for an event of a car that the player has, or cannot buy yet.
    static bool HasOffer(const EventData& event);

    /// The daily reset after a claim, at five in the morning.
    static DateTime CalculateNextResetTime(DateTime lastDateTime);

private:
    void EachFrame() override;

    void Setup(std::string icon, Action<> onTap, DateTime readyTime, Shared<EventData> event = {});
    void OnShowEvent() { _mainEvent(); }
    void ShowWhetherReady();

    Weak<Image> iconImg;
    Weak<NotificationNode> notificationNode;
    Weak<SceneObject> freeGO;
    Weak<SceneObject> countDownGO;
    Weak<Text> countDownTxt;

    Action<> _mainEvent;
    DateTime _readyTime;       ///< On the server's clock.
    Shared<EventData> _event;  ///< Absent for what is free.
    std::optional<std::int64_t> _secondsShown;
};

}  // namespace menu
