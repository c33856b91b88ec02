#include "data/records/accessories/accessory_data.h"
#include "menu/workshop/open.h"
#include "ui/layers/open_layer.h"

namespace menu {

Task<> ShowWorkShopLayer(WorkShopLayerData, Action<> onDone) {
    return OpenLayers(ShowLayerData::Build(ShowLayerType::Root, {LayerType::WorkShopLayer, LayerType::TopBarLayer,
                                                                 LayerType::BottomBarLayer}),
                      {}, std::move(onDone));
}

Task<> ShowWorkShopLayerWithBack(WorkShopLayerData, PlayMatchLayerData, Action<> onDone) {
    return OpenLayers(
        ShowLayerData::Build(ShowLayerType::PopupFullScreen,
                             {LayerType::WorkShopLayer, LayerType::TopBarLayer, LayerType::PlayMatchLayer}),
        {}, std::move(onDone));
}

}  // namespace menu
