#include "menu/campaign/open.h"
#include "menu/shop/open.h"
#include "ui/layers/open_layer.h"

namespace menu {

Task<> ShowShopCashLayer(ShopCashLayerData, Action<> onDone) {
    return OpenLayers(ShowLayerData::Build(ShowLayerType::Root, {LayerType::ShopCashLayer, LayerType::TopBarLayer,
                                                                 LayerType::BottomBarLayer}),
                      {}, std::move(onDone));
}

Task<> ShowShopCashWithBackLayer(ShopCashLayerData, PlayMatchLayerData back, Action<> onDone) {
    return OpenLayers(
        ShowLayerData::Build(ShowLayerType::PopupFullScreen,
                             {LayerType::ShopCashLayer, LayerType::TopBarLayer, LayerType::PlayMatchLayer}),
        [back](LayerManager::Response placed) { SetUpPlayMatchLayer(placed, back); }, std::move(onDone));
}

Task<> ShowPopupChestInfoLayer(PopupChestInfoLayerData, Action<> onDone) {
    return OpenLayers(ShowLayerData::NormalPopup(LayerType::PopupChestInfoLayer), {}, std::move(onDone));
}

}  // namespace menu
