#pragma once

#include "data/records/cars/car_messages.h"
#include "data/records/shop/car_pack.h"
#include "net/http/api_call.h"

namespace net::DataManagerStatic {

// Buying, making, upgrading and selling cars.

// The new car becomes the equipped one. One that costs ads comes with the last of them.
ApiCall<Shared<BuyCarPackResponse>> OnBuyCar(Shared<BuyCarPackRequest> request);
/// Also records the pack as owned, and raises `OnEquipCarDone` a frame later.
ApiCall<Shared<BuyCarPackResponse>> OnBuyCarPack(Shared<BuyCarPackRequest> request);
/// Turns blueprint fragments into the car.
ApiCall<Shared<MergeCarFragmentResponse>> MergeCarFragment(int carId);

ApiCall<> UpgradeCar(Shared<UpgradeCarRequest> request);
/// The cars' accessories stay with the player. Selling nothing succeeds without a call.
ApiCall<> SellCars(Shared<SellCarsRequest> request);
ApiCall<> OnLockCar(String carInstanceID, bool isLock);
ApiCall<> OnChangeCarSubName(Shared<ChangeCarSubNameRequest> request);

}  // namespace net::DataManagerStatic
