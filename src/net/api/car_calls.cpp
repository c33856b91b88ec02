#include "net/api/car_calls.h"

#include "data/device/config.h"
#include "data/rules/cars/garage.h"
#include "data/rules/player/new_account.h"
#include "net/api/write.h"
#include "net/offline/car_twins.h"

namespace net::ApiManager {

ApiCall<Shared<BuyCarPackResponse>> OnBuyCarPack(Shared<BuyCarPackRequest> request) {
    // The new car has the same id whoever answers.
    request->InstanceId = Rules::NewInstanceId(Config::Current().DeviceId);
    return Call<Shared<BuyCarPackResponse>>(Post(ApiList::BuyCarPack, request),
                                            Twin(LocalDatabaseManager::BuyCarPack, request));
}

ApiCall<Shared<BuyCarPackResponse>> OnBuyCar(Shared<BuyCarPackRequest> request) {
    return Call<Shared<BuyCarPackResponse>>(Post(ApiList::BuyCar, request).OnTap());
}

ApiCall<Shared<MergeCarFragmentResponse>> MergeCarFragment(Shared<MergeCarFragmentRequest> request) {
    return CallAndDecode<Shared<MergeCarFragmentResponse>>(Post(ApiList::MergeCarFragment, request),
                                                           Twin(LocalDatabaseManager::MergeCarFragment, request));
}

ApiCall<> SellCars(Shared<SellCarsRequest> request) {
    return Write(ApiList::SellCar, Rules::SellCars, request);
}

ApiCall<> LockCar(Shared<LockCarRequest> request) {
    return Write(ApiList::LockCar, Rules::LockCar, request);
}

ApiCall<> UpgradeCar(Shared<UpgradeCarRequest> request) {
    return Write(ApiList::UpgradeCar, Rules::UpgradeCar, request);
}

ApiCall<> EquipCar(Shared<EquipCarRequest> request) {
    return Write(ApiList::EquipCar, Rules::EquipCar, request);
}

ApiCall<> ChangeCarSubName(Shared<ChangeCarSubNameRequest> request) {
    return Write(ApiList::ChangeCarSubName, Rules::ChangeCarSubName, request);
}

ApiCall<> GetCarBlueprint(Shared<GetBlueprintRequestData> request) {
    return Call(PostFullJson(ApiList::GetBlueprint, request));
}

ApiCall<> GetRandomCarBlueprint() {
    return Call(Post(ApiList::GetRandomBlueprint));
}

}  // namespace net::ApiManager
