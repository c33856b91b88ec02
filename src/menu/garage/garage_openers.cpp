#include "menu/garage/open.h"
#include "ui/layers/open_layer.h"

namespace menu {

Task<> ShowGarageSelectLayer(Shared<GarageSelectCarLayerData>, Action<> onDone) {
    return OpenLayers(ShowLayerData::Build(ShowLayerType::Root,
                                           {LayerType::GarageLayer, LayerType::TopBarLayer, LayerType::BottomBarLayer}),
                      {}, std::move(onDone));
}

Task<> ShowGarageLayerWithBack(Shared<GarageSelectCarLayerData>, PlayMatchLayerData, Action<> onDone) {
    return OpenLayers(ShowLayerData::Build(ShowLayerType::PopupFullScreen,
                                           {LayerType::GarageLayer, LayerType::TopBarLayer, LayerType::PlayMatchLayer}),
                      {}, std::move(onDone));
}

}  // namespace menu
