#include "menu/shell/open.h"
#include "services/events/top_bar_events.h"
#include "ui/layers/open_layer.h"

namespace menu {

Task<> ShowMainPvpLayer(Action<> onDone) {
    const auto request = ShowLayerData::Build(
        ShowLayerType::Root, {LayerType::MainPvPLayer, LayerType::TopBarLayer, LayerType::BottomBarLayer,
                              LayerType::ShortcutLayer, LayerType::RewardEndGameLayer});
    return OpenLayers(request, [](auto) { EventManager::OnCheckTopbarLayer.Raise(true); }, std::move(onDone));
}

}  // namespace menu
