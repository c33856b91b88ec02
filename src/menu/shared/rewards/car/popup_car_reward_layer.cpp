#include "menu/shared/rewards/open.h"
#include "ui/layers/open_layer.h"

namespace menu {

Task<bool> ShowPopupCarRewardLayer(Shared<CarData>, Action<>, Action<> onDone, ShowLayerType showLayerType) {
    return OpenLayers(ShowLayerData::Build(LayerType::PopupCarRewardLayer, showLayerType), {}, std::move(onDone));
}

}  // namespace menu
