#pragma once

#include "engine/core/handler.h"
#include "engine/core/list.h"
#include "engine/core/shared.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"
#include "services/events/menu_enums.h"
#include "ui/layers/play_match_layer_data.h"

namespace data {
struct AccessoryData;
}

namespace menu {

/// What the workshop is open for, and what an accessory is in it.
enum class WSAccessoryState { None, Ingredient, Fuse, Schematic };

struct WorkShopLayerData {
    Shared<data::AccessoryData> AccessoryData{};  ///< The one to begin with, if any.
    WSAccessoryState State = WSAccessoryState::Fuse;

    /// What every accessory of the workshop is shown with.
    static inline AccessoryViewState ViewState = AccessoryViewState::CombatPower;
};

Task<> ShowWorkShopLayer(WorkShopLayerData workshop = {}, Action<> onDone = {});
/// Above the screen that the player comes from.
Task<> ShowWorkShopLayerWithBack(WorkShopLayerData workshop, PlayMatchLayerData back, Action<> onDone = {});

/// A fusion that the server has decided.
struct PopupFuseAccessoryData {
    Shared<data::AccessoryData> FuseAccessory{};             ///< The accessory before the fusion.
    Shared<data::AccessoryData> ResultAccessory{};           ///< Absent when the fusion failed.
    List<Shared<data::AccessoryData>> IngredientDatas = {};  ///< What it cost.
    Action<> AnimComplete{};                                 ///< Runs once the player knows the outcome.
};

Task<> ShowPopupFuseAccessory(PopupFuseAccessoryData fusion, Action<> onDone = {});
/// Sells the workshop's next level.
Task<> ShowPopupUpgradeWorkShop(Action<> onDone = {});

}  // namespace menu
