#pragma once

#include "engine/core/handler.h"
#include "engine/core/shared.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"
#include "ui/layers/play_match_layer_data.h"

namespace data {
struct AccessoryData;
}

namespace menu {

/// What the workshop is open for.
enum class WSAccessoryState { None, Ingredient, Fuse, Schematic };

struct WorkShopLayerData {
    Shared<data::AccessoryData> AccessoryData{};  ///< The one to begin with, if any.
    WSAccessoryState State = WSAccessoryState::Fuse;
};

Task<> ShowWorkShopLayer(WorkShopLayerData workshop = {}, Action<> onDone = {});
/// Above the screen that the player comes from.
Task<> ShowWorkShopLayerWithBack(WorkShopLayerData workshop, PlayMatchLayerData back, Action<> onDone = {});

}  // namespace menu
