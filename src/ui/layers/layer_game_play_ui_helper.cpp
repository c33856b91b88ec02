/*
 * Keeps one canvas for each layer type, made from its template at the first showing and reused
 * afterwards. Showing a type restacks the canvases so that it comes out highest, while hiding only
 * deactivates its object and keeps the instance. `_listLayer` records the showings separately from
 * the instances.
 */
#include "ui/layers/layer_game_play_ui_helper.h"

#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/transform.h"

namespace ui {

DESCRIBE(LayerPrefab, FIELD(LayerType), FIELD(Prefab).Optional());
DESCRIBE(LayerGamePlayUIHelper, FIELD(layerPrefabs));

Weak<LayerBase> LayerGamePlayUIHelper::ShowLayer(LayerType layerType) {
    auto surface = _layerInstance.GetOrDefault(layerType);
    const bool wasPlaced = static_cast<bool>(surface);
    if (!wasPlaced) {
        const auto entry = std::ranges::find(layerPrefabs, layerType, &LayerPrefab::LayerType);
        // Leaves before anything is recorded, so a failed showing does not appear in `_listLayer`.
        if (entry == layerPrefabs.end() || !entry->Prefab) return nullptr;

        surface = Instantiate(entry->Prefab, GetTransform());
        surface->SetSpace(DrawSpace::Camera);
        surface->SetOverridesSorting(true);
        _layerInstance.Set(layerType, surface);
    }
    BringToTop(surface, wasPlaced);
    surface->GetObject()->SetActive(true);
    _listLayer.Add(layerType);
    return GetLayerBase(layerType);
}

void LayerGamePlayUIHelper::BringToTop(Weak<Canvas> surface, bool wasPlaced) {
    int highest = 0;
    for (const auto& other : _layerInstance.Values()) {
        if (!other || other == surface) continue;

        // Closes the gap that the canvas leaves behind. With A at 100, B at 200 and C at 300,
        // showing A again moves B to 100 and C to 200, and A then gets 300. A new canvas leaves no
        // gap, so the others stay put.
        if (wasPlaced && other->SortingOrder() > surface->SortingOrder())
            other->SetSortingOrder(other->SortingOrder() - LayerBase::SpaceBetweenLayer);
        highest = std::max(highest, other->SortingOrder());
    }
    surface->SetSortingOrder(highest + LayerBase::SpaceBetweenLayer);
}

void LayerGamePlayUIHelper::HideLayer(LayerType layerType) {
    if (const auto surface = _layerInstance.GetOrDefault(layerType)) surface->GetObject()->SetActive(false);
    if (const auto layer = GetLayerBase(layerType)) layer->HideLayer();

    // Takes off only the latest showing, so a type that was shown twice is still listed once.
    const int last = _listLayer.FindLastIndex([&](LayerType shown) { return shown == layerType; });
    if (last >= 0) _listLayer.RemoveAt(last);
}

Weak<LayerBase> LayerGamePlayUIHelper::GetLayerBase(LayerType layerType) const {
    const auto surface = _layerInstance.GetOrDefault(layerType);
    return surface ? surface->Find<LayerBase>() : nullptr;
}

}  // namespace ui
