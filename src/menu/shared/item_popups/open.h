#pragma once

#include <string>
#include <variant>

#include "data/records/values/price.h"
#include "engine/core/handler.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"
#include "ui/layers/layer_type.h"

// The popups that show a single car, accessory or blueprint.

namespace data {
struct AccessoryData;
struct CarData;
struct CarPack;
}  // namespace data

namespace menu {

struct BlueprintDataObject;

struct PopupAccessoryDetailData {
    Shared<data::AccessoryData> AccessoryData;
    ui::LayerType LayerType = ui::LayerType::None;  ///< Where it is opened from. Only `None` lets the player act on it.
};
/// An owned accessory, which the player can lock, sell or take to the workshop.
Task<> ShowPopupAccessoryDetail(PopupAccessoryDetailData data, Action<> onDone = {});

/// A car model that the player collects fragments of.
Task<> ShowPopupBluePrintPreview(Shared<BlueprintDataObject> data, Action<> onDone = {});
/// Where its fragments come from. Without a blueprint it says so of all of them.
Task<> ShowPopupFragmentRetrieve(Shared<BlueprintDataObject> blueprintDataObject, Action<> onDone = {});

struct PopupCarPackInfoData {
    Shared<data::CarPack> CarPack;
    bool HideAllButton = false;  ///< Only to look at: there is no way to buy it.
};
/// A car on sale.
Task<> ShowPopupCarPackInfoLayer(Shared<data::CarPack> carPack, bool isHideAllButton, Action<> onDone = {});

struct PopupCarDetailData {
    Shared<data::CarData> CarData;
};
/// Any car, only to look at.
Task<> ShowPopupCarDetailLayer(PopupCarDetailData carDetailData, Action<> onDone = {});

enum class TransactionType { Purchase, Sell };

struct PopupConfirmTransactionData {
    TransactionType Type = TransactionType::Purchase;
    String ItemName;
    std::variant<std::monostate, Shared<data::CarData>, Shared<data::AccessoryData>> ItemData;
    List<Shared<data::AccessoryData>> AttachedAccessories;  ///< What goes with a car.
    Shared<data::Price> Price;
    int Amount = 1;
    std::string Note;  ///< What else the player should know. It stands below the question.
    /// Does the work, and closes the popup when it should. What it gets sends the price flying to its counter.
    Action<Action<>> ConfirmAction;
    Action<> CancelAction;  ///< Without one there is no cancel button. It has to close the popup, too.
    Action<> CloseAction;   ///< In place of closing the popup.
    std::string CancelTxt;
    ui::LayerType LayerType = ui::LayerType::None;  ///< The screen that asks.
};
/// Asks before something is sold or bought.
Task<> ShowPopupConfirmTransaction(PopupConfirmTransactionData popupData, Action<> onDone = {});

}  // namespace menu
