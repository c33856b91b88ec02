#pragma once

#include "menu/shared/car_packs/car_pack_offer.h"
#include "menu/shared/items/cars/car_data_item.h"

namespace data {
struct RaceRequirement;
}

namespace menu {

/// A car on sale, on a card of its own.
class CarGaragePackSimpleItem : public Component {
public:
    DESCRIBED(CarGaragePackSimpleItem);

    void LoadData(Shared<CarPack> pack);

private:
    Weak<CarDataItem> carDataItem;
    Weak<CarPackOffer> _offer;
};

/// Offers the car that the game recommends for a map, and a chest that may hold one.
class CarRecommendPanel : public Component {
public:
    DESCRIBED(CarRecommendPanel);

    void LoadCarRecommendData(const Shared<RaceRequirement>& requirement);

private:
    // Each button reports its tap by one of these, and does its work elsewhere.
    void LogtrackingOnBuyCarDirectly();
    void LogtrackingOnBuyCarChest();
    void LogtrackingOnBuyCarPack();

    Weak<CarGaragePackSimpleItem> _carGaragePackSimpleItem;
};

}  // namespace menu
