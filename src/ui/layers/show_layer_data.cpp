/*
 * Builds requests to show layers, numbering them from one shared counter and copying the list, so
 * that a later change to the caller's list does not reach the request.
 */
#include "ui/layers/show_layer_data.h"

#include "engine/core/global.h"

namespace ui {
namespace {

struct RequestIds {
    int Last = 0;
};

}  // namespace

Shared<ShowLayerData> ShowLayerData::Build(ShowLayerType showType, List<LayerType> layerTypes) {
    return New<ShowLayerData>({showType, ++Global<RequestIds>().Last, layerTypes.Copy()});
}

bool ShowLayerData::IsEqualTo(const ShowLayerData& other) const {
    return Id == other.Id || (LayerTypes.Count() == other.LayerTypes.Count() &&
                              LayerTypes.All([&](LayerType type) { return other.LayerTypes.Contains(type); }));
}

}  // namespace ui
