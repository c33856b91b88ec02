#pragma once

#include "data/records/cars/car_messages.h"
#include "data/records/shop/car_pack.h"
#include "data/rules/change.h"

/// What a player can do with cars.
namespace data::Rules {

/// A pack is sold once, here or by `BuyCar`. Its car gets the request's `InstanceId`, and is the one to race with from
/// then on.
Change BuyCarPack(const Shared<PlayerData>& player, const BuyCarPackRequest& request, DateTime now);
/// The same for the pack that a race recommends.
Change BuyCar(const Shared<PlayerData>& player, const BuyCarPackRequest& request, DateTime now);
/// Makes the request's car of the fragments of its blueprint.
Change MergeCarFragment(const Shared<PlayerData>& player, const MergeCarFragmentRequest& request);
Change UpgradeCar(const Shared<PlayerData>& player, const UpgradeCarRequest& request);
/// Neither a locked car nor the one to race with can be sold.
Change SellCars(const Shared<PlayerData>& player, const SellCarsRequest& request);

Change EquipCar(const Shared<PlayerData>& player, const EquipCarRequest& request);
Change LockCar(const Shared<PlayerData>& player, const LockCarRequest& request);
Change ChangeCarSubName(const Shared<PlayerData>& player, const ChangeCarSubNameRequest& request);

}  // namespace data::Rules
