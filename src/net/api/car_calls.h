#pragma once

#include "data/records/cars/car_messages.h"
#include "data/records/shop/car_pack.h"
#include "net/http/api_call.h"

/// Buying, making, upgrading and selling cars.
namespace net::ApiManager {

ApiCall<Shared<BuyCarPackResponse>> OnBuyCarPack(Shared<BuyCarPackRequest> request);
ApiCall<Shared<BuyCarPackResponse>> OnBuyCar(Shared<BuyCarPackRequest> request);
ApiCall<Shared<MergeCarFragmentResponse>> MergeCarFragment(Shared<MergeCarFragmentRequest> request);
ApiCall<> SellCars(Shared<SellCarsRequest> request);
ApiCall<> LockCar(Shared<LockCarRequest> request);
ApiCall<> UpgradeCar(Shared<UpgradeCarRequest> request);
ApiCall<> EquipCar(Shared<EquipCarRequest> request);
ApiCall<> ChangeCarSubName(Shared<ChangeCarSubNameRequest> request);
ApiCall<> GetCarBlueprint(Shared<GetBlueprintRequestData> request);
ApiCall<> GetRandomCarBlueprint();

}  // namespace net::ApiManager
