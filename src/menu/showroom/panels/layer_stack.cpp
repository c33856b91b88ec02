#include "menu/showroom/panels/layer_stack.h"

#include "engine/core/describe.h"

namespace menu {

DESCRIBE(ShowRoomLayerManager, FIELD(_canvasLayers), METHOD(ReorderLayers));

void ShowRoomLayerManager::RemoveLastLayer(Weak<IShowRoomLayer> layer) {
    const auto place = std::find(_stack.rbegin(), _stack.rend(), layer);
    if (place != _stack.rend()) _stack.erase(std::next(place).base());
}

void ShowRoomLayerManager::HideCurrentLayer() {
    if (const auto top = GetCurrentLayer()) top->Hide();
}

Weak<Transform> ShowRoomLayerManager::GetLayerParent(int layerIndex) const {
    if (layerIndex < 0 || layerIndex >= std::ssize(_canvasLayers)) return nullptr;
    const auto& canvas = _canvasLayers[layerIndex];
    return canvas ? canvas->GetTransform() : nullptr;
}

void ShowRoomLayerManager::ReorderLayers() {
    int order = 0;
    for (const auto& canvas : _canvasLayers) {
        canvas->SetOverridesSorting(true);
        canvas->SetSortingOrder(++order);
    }
}

}  // namespace menu
