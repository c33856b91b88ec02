#include "spare/ui/layers/layer_hooks.h"

#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "services/events/screen_events.h"

namespace ui {

DESCRIBE(LayerShowHideAnim, FIELD(onInit), FIELD(onHide), FIELD(timeToHide), METHOD(OnInitLayer), METHOD(OnHideLayer));
DESCRIBE(HandleLayerChanged, FIELD(layerTypes), FIELD(scaleObject));

void LayerShowHideAnim::OnInitLayer() {
    _isHiding = false;
    onInit.Raise();
}

void LayerShowHideAnim::OnHideLayer() {
    if (std::exchange(_isHiding, true)) return;

    onHide.Raise();
    Helper::Delay(this, timeToHide, [this] { std::exchange(hideLayer, {})(false, LayerBase::HiddenSortingOrder); });
}

void HandleLayerChanged::WhenStarted() {
    if (!Approximately(scaleObject->LocalScale(), Vectors::One)) {
        Log::Error("scaleObject {} mặc định phải scale (1,1,1)", scaleObject->Name());
    }
    EventManager::OnShowLayerComplete += Bind(this, &HandleLayerChanged::OnShowLayer);
    EventManager::OnPrepareHideLayer += Bind(this, &HandleLayerChanged::OnHideLayer);
}

void HandleLayerChanged::WhenDestroyed() {
    EventManager::OnShowLayerComplete -= Bind(this, &HandleLayerChanged::OnShowLayer);
    EventManager::OnPrepareHideLayer -= Bind(this, &HandleLayerChanged::OnHideLayer);
}

void HandleLayerChanged::ScaleFor(const Shared<ShowLayerData>& layer, Vector3 scale) {
    if (layer && layer->LayerTypes.Any([this](LayerType type) { return layerTypes.Contains(type); })) {
        scaleObject->SetLocalScale(scale);
    }
}

}  // namespace ui
