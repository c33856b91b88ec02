#include "menu/showroom/entry/showroom_ui.h"

#include "engine/core/describe.h"
#include "menu/showroom/events.h"
#include "menu/showroom/open.h"

namespace menu {

DESCRIBE(ShowRoomUI, METHOD(Leave));

void ShowRoomUI::WhenStarted() {
    ShowShowroomLayer();
}

void ShowRoomUI::Leave() {
    ShowRoomEventManager::OnExitShowRoom.Raise();
}

}  // namespace menu
