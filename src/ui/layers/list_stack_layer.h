#pragma once

#include <any>
#include <vector>

#include "engine/core/asset.h"
#include "ui/layers/show_layer_data.h"

namespace ui {

class IBoxData;

/// Labelled values for a screen.
struct LayerData {
    std::vector<Shared<IBoxData>> Values;
};

struct StackLayerData {
    DESCRIBED(StackLayerData);

    ui::LayerType LayerType = ui::LayerType::None;
    Weak<LayerBase> insLayerBase;
    int SortOrder = 0;
    List<std::any> InputData;
    Shared<LayerData> Data;
};

/// A stack entry described in content. Screens ask it which bars they come with.
class ListStackLayer : public Asset {
public:
    DESCRIBED(ListStackLayer);

    // These change every record of that type.
    void UpdateDataByLayerType(LayerType layerType, List<std::any> data);
    void UpdateDataByLayerType(LayerType layerType, Shared<LayerData> data);
    void UpdateDataByLayerType(LayerType layerType, std::vector<Shared<IBoxData>> datas) {
        UpdateDataByLayerType(layerType, New<LayerData>({std::move(datas)}));
    }

    bool ListStackLayerContainsLayerType(LayerType layerType) const;

    std::vector<StackLayerData> StackLayer;
};

}  // namespace ui
