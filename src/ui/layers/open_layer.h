#pragma once

#include "ui/layers/layer_manager.h"

// The pattern of the openers. Each screen has one beside it, which fixes its layers and how it is filled:
//
//     Task<> ShowPopupOk(PopupOkData data, Action<> onDone) {
//         return OpenLayer<PopupOkLayer>(ShowLayerData::NormalPopup(LayerType::PopupOkLayer),
//                                        [data](PopupOkLayer& layer) { layer.SetupData(data); }, onDone);
//     }
//
// Callers need not await one. Opening and closing take effect one after the other, in the order of the calls, and what
// is still waiting when the scene goes is dropped with it. To open a screen that is open already fills it again.

namespace ui {

/// Places the layers, lets `setUp` fill them out of view, shows them, and calls `onDone`. The result says whether they
/// were shown: not when the first has no template, nor when `setUp` throws, which leaves the stack as it was.
Task<bool> OpenLayers(Shared<ShowLayerData> request, Action<LayerManager::Response> setUp, Action<> onDone);

/// The same for a request whose first layer is the one to fill.
template <class Screen, class SetUp>
Task<bool> OpenLayer(Shared<ShowLayerData> request, SetUp setUp, Action<> onDone) {
    const auto fill = [screenType = request->LayerTypes.First(), setUp](LayerManager::Response response) {
        if (const auto screen = response->GetLayer<Screen>(screenType)) setUp(*screen);
    };
    return OpenLayers(request, fill, std::move(onDone));
}

/// Shows layers that need no filling.
Task<bool> QuickShowStack(List<LayerType> layerTypes, ShowLayerType showType,
                          Action<LayerManager::Response> onDone = {});

/// For a screen that chooses its own moment: `onPlaced` passes the layers to `LayerManager::ShowLayerResponse`, at once
/// or later.
Task<bool> PlaceLayers(Shared<ShowLayerData> request, Action<LayerManager::Response> setUp,
                       Action<LayerManager::Response> onPlaced);

/// Closes the entry that is on top now, if there is a stack at all.
Task<> CloseTopLayer();
/// Closes the entry that has this layer, wherever it is by then. For a popup that closes by itself.
Task<> CloseLayer(LayerType layerType);

}  // namespace ui
