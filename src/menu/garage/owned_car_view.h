#pragma once

#include "engine/gui/controls/button.h"
#include "menu/shared/items/abilities/car_combat_item_spawner.h"
#include "menu/shared/items/cars/car_data_item.h"
#include "menu/shared/items/cars/car_row_views.h"

namespace menu {

/// What the row of an owned car and the card of the selected one share: they show the car, and follow it.
class OwnedCarView : public Component {
public:
    DESCRIBED(OwnedCarView);

    Shared<data::CarData> CarData;

protected:
    void WhenCreated() override;
    /// Nothing changes without a car.
    void Show(Shared<data::CarData> car);
    virtual void OnEquipCarDone() { SetupItemInfo(); }
    bool IsEquipped() const;

private:
    void SetupItemInfo();
    void CheckNotifyNewAccessory();
    void Follow(const String& carInstanceId);

    Weak<SceneObject> equipSign;
    Weak<SceneObject> notifyGO;
    Weak<CarDataItem> carDataItem;
    Weak<CarCombatItemSpawner> carCombatItemSpawner;
    Weak<CarItemView> carItemView;
};

}  // namespace menu
