#include "menu/settings/open.h"
#include "ui/layers/open_layer.h"

namespace menu {

Task<> ShowSettingLayer(Action<> onDone) {
    return OpenLayers(ShowLayerData::NormalPopup(LayerType::SettingLayer), {}, std::move(onDone));
}

Task<> ShowRatingUsLayer(RatingUsLayerData data, Action<> onDone) {
    const bool isShown = co_await OpenLayers(ShowLayerData::NormalPopup(LayerType::RatingLayer), {}, onDone);
    if (!isShown) data.OnClose();
}

}  // namespace menu
