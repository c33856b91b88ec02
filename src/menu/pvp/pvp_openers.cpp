/*
 * Opens the ranked search's layer as a full-screen popup and passes onDone along.
 */
#include "menu/pvp/open.h"
#include "ui/layers/open_layer.h"

namespace menu {

Task<> ShowFindMatchLayer(Action<> onDone) {
    return OpenLayers(ShowLayerData::Build(LayerType::FindMatchLayer, ShowLayerType::PopupFullScreen), {},
                      std::move(onDone));
}

}  // namespace menu
