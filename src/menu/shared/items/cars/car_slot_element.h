#pragma once

#include "data/records/cars/car.h"
#include "engine/gui/controls/button.h"
#include "menu/shared/items/accessories/accessory_data_item.h"
#include "ui/layers/layer_type.h"

namespace menu {

/// A slot of one car.
struct CarSlotElementData {
    data::AccessoryType Type = data::AccessoryType::None;
    Shared<data::AccessoryData> AccessoryData{};  ///< Absent while the slot is empty.
    String CarInstanceId{};
};

/// The cell of a car's accessory slot: locked until the car reaches a level, empty, or with what is in it. A tap
/// selects the slot for the whole screen. The cell follows what its car puts on and takes off.
class CarSlotElement : public Component {
public:
    DESCRIBED(CarSlotElement);

    // The cell stays as it was when the car is unknown.

    /// A slot of the player's own car, which is looked up when it is not given. `layerInit` is the screen that has the
    /// cell.
    void SetupData(CarSlotElementData data, AccessoryViewState viewState, Shared<data::CarData> carData,
                   bool enablePlusSlotImg, ui::LayerType layerInit);
    void SetupDataOtherPlayer(CarSlotElementData data, AccessoryViewState viewState, Shared<data::CarData> carData);
    void ChangeViewState(AccessoryViewState viewState, bool enablePlusSlot);
    /// From now on the cell neither shows nor clears its selection.
    void RemoveClickHolder();

    data::AccessoryType Type() const { return Data.Type; }
    /// The design of what is in the slot.
    Shared<data::Accessory> Accessory() const;

    CarSlotElementData Data;
    Shared<data::CarData> CarData;
    Shared<Car> CarConfig;
    bool IsUnlocked = false;

private:
    void WhenCreated() override;

    void Setup(CarSlotElementData data, AccessoryViewState viewState, Shared<data::CarData> carData, bool enablePlus);
    void SetupLayout(bool enablePlusSlot);
    void OnSelectCarSlot();
    void OnSelectCarSlotElement(GarageTurningTab tab);
    void TakeAccessory(Shared<data::AccessoryData> accessory, const String& carInstanceId);
    void Wear(Shared<data::AccessoryData> accessory);

    Weak<AccessoryIconDefaultSO> accessoryIconDefaultSO;
    Weak<RectTransform> selectorRect;
    Weak<Button> selectButton;
    Weak<AccessoryDataItem> itemInfoGO;
    Weak<SceneObject> lockInfoGO;
    Weak<Image> iconDefaultImg;
    Weak<Text> levelCarLock;
    Weak<SceneObject> emptyState;
    Weak<Image> iconDefaultImg2;
    Weak<Image> plusStateImg;

    AccessoryViewState _currentViewState = AccessoryViewState::CombatPower;
    ui::LayerType LayerTypeInit = ui::LayerType::None;
};

/// Tells whether a slot's cell shows an accessory.
class CarSlotElementSupporter : public Component {
public:
    DESCRIBED(CarSlotElementSupporter);

    bool IsItemActive() const { return itemState->IsActiveInHierarchy(); }

private:
    Weak<SceneObject> itemState;
};

}  // namespace menu
