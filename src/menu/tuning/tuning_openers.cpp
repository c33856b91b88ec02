#include "menu/tuning/open.h"
#include "ui/layers/open_layer.h"

namespace menu {

Task<> ShowUpgradeCarLayer(UpgradeCarLayerData, PlayMatchLayerData, Action<> onDone) {
    return OpenLayers(
        ShowLayerData::Build(ShowLayerType::PopupFullScreen,
                             {LayerType::UpgradeCarLayer, LayerType::TopBarLayer, LayerType::PlayMatchLayer}),
        {}, std::move(onDone));
}

}  // namespace menu
