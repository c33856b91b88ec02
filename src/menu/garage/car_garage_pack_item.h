#pragma once

#include "menu/shared/car_packs/car_pack_offer.h"
#include "menu/shared/items/abilities/car_combat_item_spawner.h"
#include "menu/shared/items/cars/car_data_item.h"
#include "menu/shared/items/cars/car_row_views.h"
#include "ui/dynamic_list/element.h"

namespace menu {

/// The row of a car on sale.
class CarGaragePackItem : public Component, public IDataLoader {
public:
    DESCRIBED(CarGaragePackItem);

    void LoadData(const std::any& data) override;
    /// Tells more about the car, once it is on the device.
    void OnShowCarPackInfo();

private:
    void WhenCreated() override;
    void WhenStarted() override;

    Weak<CarDataItem> carDataItem;
    Weak<CarCombatItemSpawner> carCombatItemSpawner;
    Weak<CarPackItemView> carPackItemView;
    Weak<CarPackOffer> _offer;
    Weak<DescriptionItem> descriptionItem;
};

}  // namespace menu
