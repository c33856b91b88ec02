#pragma once

#include <map>
#include <variant>
#include <vector>

#include "common/components/singleton.h"
#include "engine/core/described.h"
#include "menu/layer.h"

namespace menu {

/// Facts about the player's showroom that its screen marks.
enum class ShowRoomNotifyEvent {
    AnyClaimableSlot,        ///< Whether a slot has something to collect.
    VisitorCount,            ///< The number of visits on record.
    AnyActivedSlot,          ///< Whether a car is earning.
    FriendInvitationAccept,  ///< The number of friends' showrooms; nothing when they could not be fetched.
};
DESCRIBED_ENUM(ShowRoomNotifyEvent);

using ShowRoomFact = std::variant<std::monostate, bool, int>;

/// Passes the facts on, and the latest one of its kind to whoever comes later.
class ShowRoomNotifyManager : public MonoSingleton<ShowRoomNotifyManager> {
public:
    DESCRIBED(ShowRoomNotifyManager);

    /// One that is registered twice is called twice.
    void RegisterObserver(ShowRoomNotifyEvent event, Action<ShowRoomFact> observer);
    void UnregisterObserver(ShowRoomNotifyEvent event, const Action<ShowRoomFact>& observer);
    void NotifyObservers(ShowRoomNotifyEvent event, ShowRoomFact fact);

    /// Does nothing without a manager.
    static void Tell(ShowRoomNotifyEvent event, ShowRoomFact fact);

private:
    std::map<ShowRoomNotifyEvent, std::vector<Action<ShowRoomFact>>> _eventObservers;
    std::map<ShowRoomNotifyEvent, ShowRoomFact> _latest;
};

}  // namespace menu
