#pragma once

#include <optional>

#include "engine/core/date_time.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/shared/red_dots/notification_node.h"

namespace menu {

/// Leads to something free in the shop, or counts down to it.
class MM_EventElement : public Component {
public:
    DESCRIBED(MM_EventElement);

    void SetupFreeGoldData();
    void SetupFreeChestData();

    /// The daily reset after a claim, at five in the morning.
    static DateTime CalculateNextResetTime(DateTime lastDateTime);

private:
    void EachFrame() override;

    void Setup(std::string icon, Action<> onTap, DateTime readyTime);
    void OnShowEvent() { _mainEvent(); }
    void ShowWhetherReady();

    Weak<Image> iconImg;
    Weak<NotificationNode> notificationNode;
    Weak<SceneObject> freeGO;
    Weak<SceneObject> countDownGO;
    Weak<Text> countDownTxt;

    Action<> _mainEvent;
    DateTime _readyTime;  ///< On the server's clock.
    std::optional<std::int64_t> _secondsShown;
};

}  // namespace menu
