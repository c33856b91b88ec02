#include "menu/showroom/data/showroom_notify.h"

#include <algorithm>

#include "engine/core/describe.h"

namespace menu {

DESCRIBE_ENUM(ShowRoomNotifyEvent, AnyClaimableSlot, VisitorCount, AnyActivedSlot, FriendInvitationAccept);
DESCRIBE(ShowRoomNotifyManager);

void ShowRoomNotifyManager::RegisterObserver(ShowRoomNotifyEvent event, Action<ShowRoomFact> observer) {
    if (const auto known = _latest.find(event); known != _latest.end()) observer(known->second);
    _eventObservers[event].push_back(std::move(observer));
}

void ShowRoomNotifyManager::UnregisterObserver(ShowRoomNotifyEvent event, const Action<ShowRoomFact>& observer) {
    auto& observers = _eventObservers[event];
    if (const auto found = std::ranges::find(observers, observer); found != observers.end()) observers.erase(found);
}

void ShowRoomNotifyManager::NotifyObservers(ShowRoomNotifyEvent event, ShowRoomFact fact) {
    _latest[event] = fact;
    const auto observers = _eventObservers[event];
    for (const auto& observer : observers) observer(fact);
}

void ShowRoomNotifyManager::Tell(ShowRoomNotifyEvent event, ShowRoomFact fact) {
    if (const auto manager = Instance()) manager->NotifyObservers(event, fact);
}

}  // namespace menu
