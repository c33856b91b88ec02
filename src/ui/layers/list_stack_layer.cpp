/*
 * Lets code hand run-time input to the layers of a stack entry that is otherwise described in
 * content, and tells whether a layer belongs to it.
 */
#include "ui/layers/list_stack_layer.h"

#include <algorithm>

#include "engine/core/describe.h"

namespace ui {

DESCRIBE(StackLayerData, FIELD(LayerType), FIELD(insLayerBase).Optional(), FIELD(SortOrder));
DESCRIBE(ListStackLayer, FIELD(StackLayer));

void ListStackLayer::UpdateDataByLayerType(LayerType layerType, List<std::any> data) {
    for (auto& record : StackLayer) {
        if (record.LayerType == layerType) record.InputData = data;
    }
}

void ListStackLayer::UpdateDataByLayerType(LayerType layerType, Shared<LayerData> data) {
    for (auto& record : StackLayer) {
        // Matching records all point to the same `LayerData` object, so a later change to it shows
        // in each.
        if (record.LayerType == layerType) record.Data = data;
    }
}

bool ListStackLayer::ListStackLayerContainsLayerType(LayerType layerType) const {
    return std::ranges::count(StackLayer, layerType, &StackLayerData::LayerType) > 0;
}

}  // namespace ui
