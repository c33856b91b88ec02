#pragma once

#include <vector>

#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/shared/red_dots/notification_node.h"
#include "menu/showroom/data/showroom_notify.h"
#include "menu/showroom/popups/tooltip.h"

namespace menu {

/// Marks a fact about the showroom: it lights red dots while the fact holds.
class ShowRoomNotifyObserver : public Component {
public:
    DESCRIBED(ShowRoomNotifyObserver);

protected:
    virtual void OnNotify(ShowRoomFact fact);

private:
    void WhenStarted() override;
    void WhenDestroyed() override;
    Action<ShowRoomFact> Listener() { return Bind(this, &ShowRoomNotifyObserver::Notify); }
    void Notify(ShowRoomFact fact) { OnNotify(fact); }

    ShowRoomNotifyEvent eventType{};
    std::vector<Weak<NotificationNode>> notificationNodes;
};

/// Counts the visits.
class ShowRoomVisitorCountObserver : public ShowRoomNotifyObserver {
public:
    DESCRIBED(ShowRoomVisitorCountObserver);

private:
    void OnNotify(ShowRoomFact fact) override;

    Weak<Text> _visitorCountText;
};

/// Locks buttons until a car earns, and lets a tap on them say so.
class ShowRoomSlotActiveObserver : public ShowRoomNotifyObserver {
public:
    DESCRIBED(ShowRoomSlotActiveObserver);

private:
    void OnNotify(ShowRoomFact fact) override;

    std::vector<Weak<Button>> _interactableButtons;
    std::vector<Weak<Image>> _buttonImages;
    std::vector<Weak<ShowRoomTooltipTarget>> _roomTooltipTargets;
};

}  // namespace menu
