#pragma once

#include "engine/core/handler.h"
#include "engine/core/shared.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"
#include "ui/layers/play_match_layer_data.h"

namespace menu {

/// The garage's tabs.
enum class GaragePanelType { CarOnly, CarOwner, CarPack, Accessory, BluePrint };

struct GarageSelectCarLayerData {
    menu::GaragePanelType GaragePanelType = menu::GaragePanelType::CarOnly;  ///< The first to see.
    String CarInstanceId{};                                                  ///< The owned car to select.
    int CarId = 0;                                                           ///< The car pack to scroll to.
};

/// Without data it opens on the player's own cars.
Task<> ShowGarageSelectLayer(Shared<GarageSelectCarLayerData> garage = {}, Action<> onDone = {});
/// Above the screen that the player comes from.
Task<> ShowGarageLayerWithBack(Shared<GarageSelectCarLayerData> garage, PlayMatchLayerData back, Action<> onDone = {});

}  // namespace menu
