#include "menu/campaign/open.h"
#include "menu/progression/open.h"
#include "ui/layers/open_layer.h"

namespace menu {

Task<> ShowGalleryLayer(Action<> onDone) {
    return OpenLayers(
        ShowLayerData::Build(ShowLayerType::PopupFullScreen,
                             {LayerType::GalleryLayer, LayerType::TopBarLayer, LayerType::PlayMatchLayer}),
        [](LayerManager::Response placed) { SetUpPlayMatchLayer(placed, {}); }, std::move(onDone));
}

}  // namespace menu
