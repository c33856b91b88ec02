#include "menu/showroom/entry/showroom_ui.h"

#include "engine/core/describe.h"
#include "menu/showroom/events.h"
#include "menu/showroom/open.h"
#include "ui/layers/layer_base.h"

namespace menu {

DESCRIBE(ShowRoomUI, METHOD(Leave));

void ShowRoomUI::WhenCreated() {
    for (const auto& layer : GetObject()->FindAllInChildren<LayerBase>(Inactive::Include)) Destroy(layer->GetObject());
}

void ShowRoomUI::WhenStarted() {
    ShowShowroomLayer();
}

void ShowRoomUI::Leave() {
    ShowRoomEventManager::OnExitShowRoom.Raise();
}

}  // namespace menu
