#pragma once

#include "ui/layers/show_layer_data.h"

namespace ui {

/// Gives a layer time to play its closing animation before it is hidden.
class LayerShowHideAnim : public Component {
public:
    DESCRIBED(LayerShowHideAnim);

    void OnInitLayer();
    /// Once until the next `OnInitLayer`.
    void OnHideLayer();

    /// Set by the owning layer, and called once, with "not shown" and the sorting order to take.
    Action<bool, int> hideLayer;

private:
    Event<> onInit;
    Event<> onHide;
    float timeToHide = 0;
    bool _isHiding = false;
};

/// Collapses an object to no width once one of the given layers has been shown.
class HandleLayerChanged : public Component {
public:
    DESCRIBED(HandleLayerChanged);

private:
    void WhenStarted() override;
    void WhenDestroyed() override;
    void OnShowLayer(Shared<ShowLayerData> layer) { ScaleFor(layer, {0, 1, 1}); }
    void OnHideLayer(Shared<ShowLayerData> layer) { ScaleFor(layer, {1, 1, 1}); }
    void ScaleFor(const Shared<ShowLayerData>& layer, Vector3 scale);

    List<LayerType> layerTypes;
    Weak<Transform> scaleObject;  ///< Unscaled at rest.
};

}  // namespace ui
