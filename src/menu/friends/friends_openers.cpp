#include "menu/friends/open.h"
#include "ui/layers/open_layer.h"

namespace menu {

Task<> ShowFriendLayer(Action<> onDone) {
    return OpenLayers(ShowLayerData::NormalPopup(LayerType::FriendLayer), {}, std::move(onDone));
}

}  // namespace menu
