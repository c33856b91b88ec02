#include "menu/campaign/open.h"
#include "services/events/top_bar_events.h"
#include "ui/layers/open_layer.h"

namespace menu {

Task<> ShowCampaignHorizontalLayer(Action<> onDone) {
    const auto request = ShowLayerData::Build(
        ShowLayerType::Root, {LayerType::CampaignHorizontalLayer, LayerType::TopBarLayer, LayerType::BottomBarLayer,
                              LayerType::ShortcutLayer, LayerType::RewardEndGameLayer});
    return OpenLayers(request, [](auto) { EventManager::OnCheckTopbarLayer.Raise(true); }, std::move(onDone));
}

Task<> ShowEnergyLayer(Action<> onDone) {
    return OpenLayers(ShowLayerData::NormalPopup(LayerType::EnergyLayer), {}, std::move(onDone));
}

}  // namespace menu
