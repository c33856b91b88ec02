#pragma once

#include <map>

#include "engine/core/dictionary.h"
#include "ui/basics/singleton.h"
#include "ui/layers/layer_base.h"
#include "ui/layers/layer_type.h"

namespace ui {

struct LayerPrefab {
    DESCRIBED(LayerPrefab);

    ui::LayerType LayerType = ui::LayerType::None;
    Weak<Canvas> Prefab;
};

/// Shows layers where there is no stack, as in a race. Each is made once, and the latest shown is on top.
class LayerGamePlayUIHelper : public Singleton<LayerGamePlayUIHelper> {
public:
    DESCRIBED(LayerGamePlayUIHelper);

    /// Absent for a type that has no template here.
    Weak<LayerBase> ShowLayer(LayerType layerType);
    void HideLayer(LayerType layerType);
    Weak<LayerBase> GetLayerBase(LayerType layerType) const;

    /// In the order of showing; a type that was shown twice is there twice.
    const List<LayerType>& ListLayer() const { return _listLayer; }

private:
    void BringToTop(Weak<Canvas> surface, bool wasPlaced);

    std::vector<LayerPrefab> layerPrefabs;
    Dictionary<LayerType, Weak<Canvas>> _layerInstance;
    List<LayerType> _listLayer;
};

}  // namespace ui
