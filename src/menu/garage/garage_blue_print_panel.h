#pragma once

#include "engine/gui/graphics/image.h"
#include "menu/garage/garage_select_car_layer.h"
#include "menu/shared/blueprints/blueprint_cells.h"

namespace menu {

/// The cars that the player collects fragments of, by class. Leaving the tab clears what was new on it.
class GarageBluePrintPanel : public GaragePanel {
public:
    DESCRIBED(GarageBluePrintPanel);

    void SetActive(bool isOn) override;

private:
    void WhenCreated() override;

    void SetupDataLayer();
    void CheckNotifyBlueprint();
    void OnShowCarDetail(Shared<BlueprintDataObject> blueprint);

    Weak<GarageSelectCarLayer> garageSelectCarLayer;
    Weak<CanvasGroup> canvasGroup;
    Weak<BlueprintGroup> _blueprintItemGroup;
    Weak<RectTransform> _parentContainer;
    Weak<SceneObject> _blueprintTitleObject;
    Weak<Image> _notifyImage;
    Weak<SceneObject> moreBluePrintButton;  ///< In place of an empty list.

    MonoPool<BlueprintGroup> _blueprintGroupPool;
    bool _isShown = false;
};

}  // namespace menu
