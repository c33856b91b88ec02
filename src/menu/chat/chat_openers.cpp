#include "menu/chat/open.h"
#include "ui/layers/open_layer.h"

namespace menu {

Task<> ShowChatLayer(ChatLayerData, Action<> onDone) {
    return OpenLayers(ShowLayerData::NormalPopup(LayerType::ChatLayer), {}, std::move(onDone));
}

}  // namespace menu
