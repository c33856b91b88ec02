#include "menu/friends/open.h"
#include "ui/layers/open_layer.h"

namespace menu {

Task<> ShowPopupFriendChat(FriendChatPopupData, Action<> onDone) {
    return OpenLayers(ShowLayerData::NormalPopup(LayerType::FriendChatPopup), {}, std::move(onDone));
}

}  // namespace menu
