#include "menu/shared/bars/showroom_bar_references.h"

#include "engine/core/describe.h"
#include "menu/shared/events/bar_events.h"

namespace menu {

DESCRIBE(TopBarShowRoomRef, FIELD(_destinationGold), FIELD(_destinationSRMoney));
DESCRIBE(BottomBarShowRoomRef, FIELD(_destinationGarage));

void TopBarShowRoomRef::WhenCreated() {
    EventManager::GetTopBarShowRoomRef.Set(Bind(this, [this] { return Weak(this); }));
}

void TopBarShowRoomRef::WhenDestroyed() {
    EventManager::GetTopBarShowRoomRef.Clear();
}

void BottomBarShowRoomRef::WhenCreated() {
    EventManager::GetBottomBarShowRoomRef.Set(Bind(this, [this] { return Weak(this); }));
}

void BottomBarShowRoomRef::WhenDestroyed() {
    EventManager::GetBottomBarShowRoomRef.Clear();
}

}  // namespace menu
