#pragma once

#include "ui/layers/layer_manager.h"

// The pattern of the openers. Each screen has one beside it, which fixes its layers and how it is filled:
//
//     Task<> ShowPopupOk(PopupOkData data, Action<> onDone) {
//         return OpenLayer<PopupOkLayer>(ShowLayerData::NormalPopup(LayerType::PopupOkLayer),
//                                        [data](PopupOkLayer& layer) { layer.SetupData(data); }, onDone);
//     }
//
// Callers need not await one. The stack runs one show at a time and refuses others meanwhile, so open a second screen
// from the first one's `onDone`.

namespace ui {

/// Places the layers, lets `setUp` fill them out of view, shows them, and calls `onDone`, also after a refusal.
Task<> OpenLayers(Shared<ShowLayerData> request, Action<LayerManager::Response> setUp, Action<> onDone);

/// The same for a request whose first layer is the one to fill.
template <class Screen, class SetUp>
Task<> OpenLayer(Shared<ShowLayerData> request, SetUp setUp, Action<> onDone) {
    const auto fill = [screenType = request->LayerTypes.First(), setUp](LayerManager::Response response) {
        if (const auto screen = response->GetLayer<Screen>(screenType)) setUp(*screen);
    };
    return OpenLayers(request, fill, std::move(onDone));
}

/// Shows layers that need no filling.
Task<> QuickShowStack(List<LayerType> layerTypes, ShowLayerType showType, Action<LayerManager::Response> onDone = {});

/// Closes the top entry, if there is a stack at all.
void CloseTopLayer();

}  // namespace ui
