#include "menu/shop/open.h"
#include "ui/layers/open_layer.h"

namespace menu {

Task<> ShowShopCashLayer(ShopCashLayerData, Action<> onDone) {
    return OpenLayers(ShowLayerData::Build(ShowLayerType::Root, {LayerType::ShopCashLayer, LayerType::TopBarLayer,
                                                                 LayerType::BottomBarLayer}),
                      {}, std::move(onDone));
}

Task<> ShowShopCashWithBackLayer(ShopCashLayerData, PlayMatchLayerData, Action<> onDone) {
    return OpenLayers(
        ShowLayerData::Build(ShowLayerType::PopupFullScreen,
                             {LayerType::ShopCashLayer, LayerType::TopBarLayer, LayerType::PlayMatchLayer}),
        {}, std::move(onDone));
}

}  // namespace menu
