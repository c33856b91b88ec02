#pragma once

#include "engine/core/dictionary.h"
#include "engine/core/list.h"
#include "ui/layers/layer_base.h"
#include "ui/layers/layer_type.h"

namespace ui {

/// A request to show layers together, which becomes one entry of the stack.
struct ShowLayerData {
    /// The screen comes first, then its bars.
    static Shared<ShowLayerData> Build(ShowLayerType showType, List<LayerType> layerTypes);
    static Shared<ShowLayerData> Build(LayerType layerType, ShowLayerType showType) {
        return Build(showType, {layerType});
    }
    static Shared<ShowLayerData> NormalPopup(LayerType layerType) {
        return Build(layerType, ShowLayerType::PopupNormal);
    }

    /// The same request, or one for the same layers in any order.
    bool IsEqualTo(const ShowLayerData& other) const;

    ShowLayerType ShowType = ShowLayerType::PopupNormal;
    int Id = 0;
    List<LayerType> LayerTypes;
};

/// The layers of a request that could be had, in its order.
struct ShowLayerResponse {
    /// Absent when the layer is missing, or is not a T.
    template <class T = LayerBase>
    Weak<T> GetLayer(LayerType layerType) const {
        return LayerBases.GetOrDefault(layerType).template As<T>();
    }
    Shared<ShowLayerResponse> Clone() const { return New<ShowLayerResponse>({LayerBases.Copy()}); }

    Dictionary<LayerType, Weak<LayerBase>> LayerBases;
};

}  // namespace ui
