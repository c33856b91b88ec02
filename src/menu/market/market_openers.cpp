#include "menu/market/open.h"
#include "ui/layers/open_layer.h"

namespace menu {

Task<> ShowMarketLayer(Action<> onDone) {
    return OpenLayers(
        ShowLayerData::Build(ShowLayerType::PopupFullScreen, {LayerType::MarketLayer, LayerType::TopBarLayer}), {},
        std::move(onDone));
}

}  // namespace menu
