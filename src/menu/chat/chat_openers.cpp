/*
 * Opens the chat and the tapped player's popup by layer type alone; the data arguments are unused,
 * and `onDone` is passed on.
 */
#include "menu/chat/open.h"
#include "menu/shared/players/list_button_data.h"
#include "ui/layers/open_layer.h"

namespace menu {

Task<> ShowChatLayer(ChatLayerData, Action<> onDone) {
    return OpenLayers(ShowLayerData::NormalPopup(LayerType::ChatLayer), {}, std::move(onDone));
}

Task<> ShowPopupListButton(ListButtonData, Action<> onDone) {
    return OpenLayers(ShowLayerData::NormalPopup(LayerType::PopupListButton), {}, std::move(onDone));
}

}  // namespace menu
