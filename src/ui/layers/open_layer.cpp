#include "ui/layers/open_layer.h"

namespace ui {

Task<> OpenLayers(Shared<ShowLayerData> request, Action<LayerManager::Response> setUp, Action<> onDone) {
    const auto response = co_await LayerManager::Instance()->ShowStackLayer(request, false, true);
    if (!response) co_return;

    setUp(response);
    LayerManager::ShowLayerResponse(response, true);
    onDone();
}

Task<> QuickShowStack(List<LayerType> layerTypes, ShowLayerType showType, Action<LayerManager::Response> onDone) {
    const auto response =
        co_await LayerManager::Instance()->ShowStackLayer(ShowLayerData::Build(showType, layerTypes), true, true);
    if (response) onDone(response);
}

void CloseTopLayer() {
    if (const auto manager = LayerManager::Instance()) manager->HideLastStackLayer();
}

}  // namespace ui
