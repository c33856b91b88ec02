#pragma once

#include "engine/tasks/task.h"
#include "menu/garage/owned_car_view.h"
#include "ui/dynamic_list/element.h"

namespace menu {

/// The card over the row of the selected car. It offers to equip the car, to sell it, and to work on it.
class CarGarageItemSelect : public OwnedCarView {
public:
    DESCRIBED(CarGarageItemSelect);

    /// How far the buttons reach below the row of a car.
    float RoomBelow(const data::CarData& car) const;

private:
    void WhenCreated() override;
    /// The rows that scroll into sight would otherwise lie over it.
    void LateInFrame() override { GetObject()->SetAsLastSibling(); }
    void OnEquipCarDone() override;

    void OnSelectCarItemEquipped(Shared<data::CarData> car, Shared<DynamicScrollViewPlaceHolder> placeHolder);
    void UpdateAnchorPosition();
    void SetStateButton();

    Task<> OnEquipCar();
    void OnSellCar();
    static Task<> OnProcessSellCar(String id, Action<> callBack);
    void OnShowDetail();
    void OnGoToUpgradeCar();

    std::vector<Weak<Button>> detailButtons;
    Weak<Button> equipButton;
    Weak<Button> sellButton;
    Weak<Button> unselectButton;
    float _roomForDetail = 120;
    float _roomForButton = 110;  ///< The room for each of the other buttons.
    Shared<DynamicScrollViewPlaceHolder> _placeHolder;
};

}  // namespace menu
