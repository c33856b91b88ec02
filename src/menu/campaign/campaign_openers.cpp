#include "menu/campaign/open.h"
#include "ui/layers/open_layer.h"

namespace menu {

Task<> ShowEnergyLayer(Action<> onDone) {
    return OpenLayers(ShowLayerData::NormalPopup(LayerType::EnergyLayer), {}, std::move(onDone));
}

Task<> ShowPopupSatisfyPowerLayer(Action<> onDone) {
    return OpenLayers(ShowLayerData::NormalPopup(LayerType::PopupSatisfyPowerLayer), {}, std::move(onDone));
}

}  // namespace menu
