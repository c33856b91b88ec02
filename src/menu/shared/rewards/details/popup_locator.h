#pragma once

#include "engine/core/list.h"
#include "engine/gui/controls/button.h"
#include "menu/layer.h"
#include "ui/layers/layer_base.h"
#include "ui/layers/layer_type.h"

namespace menu {

/// A place that the player can go to.
class LocatorItem : public Component {
public:
    DESCRIBED(LocatorItem);

    /// Shows itself if it is among the places.
    void SetupData(const List<LayerType>& layerTypes) { GetObject()->SetActive(layerTypes.Contains(_layerType)); }

private:
    void WhenCreated() override;

    LayerType _layerType = LayerType::None;
    Weak<Button> _button;
};

/// Where a quest's task can be done in more than one place, the player chooses here.
class PopupLocatorLayer : public LayerBase {
public:
    DESCRIBED(PopupLocatorLayer);

    void SetupData(const List<LayerType>& layerTypes) {
        for (const auto& item : _locatorItems) item->SetupData(layerTypes);
    }
    void ClosePopup();

private:
    std::vector<Weak<LocatorItem>> _locatorItems;
};

}  // namespace menu
