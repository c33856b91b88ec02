#include "net/api/car_calls.h"

#include "net/api/call_sequence.h"
#include "net/offline/car_twins.h"

namespace net::ApiManager {

ApiCall<Shared<BuyCarPackResponse>> OnBuyCarPack(Shared<BuyCarPackRequest> request) {
    return Call<Shared<BuyCarPackResponse>>(Post(ApiList::BuyCarPack, request),
                                            Twin(LocalDatabaseManager::BuyCarPack, request));
}

ApiCall<Shared<BuyCarPackResponse>> OnBuyCar(Shared<BuyCarPackRequest> request) {
    return Call<Shared<BuyCarPackResponse>>(Post(ApiList::BuyCar, request).With(Retry::OnlyAfter401));
}

ApiCall<Shared<MergeCarFragmentResponse>> MergeCarFragment(Shared<MergeCarFragmentRequest> request) {
    return CallAndDecode<Shared<MergeCarFragmentResponse>>(
        Post(ApiList::MergeCarFragment, request).With(TwinAnswers::Offline),
        Twin(LocalDatabaseManager::MergeCarFragment, request));
}

ApiCall<> SellCars(Shared<SellCarsRequest> request) {
    return Call(Post(ApiList::SellCar, request), Twin(LocalDatabaseManager::SellCars, request));
}

ApiCall<> LockCar(Shared<LockCarRequest> request) {
    return Call(Post(ApiList::LockCar, request), Twin(LocalDatabaseManager::LockCar, request));
}

ApiCall<> UpgradeCar(Shared<UpgradeCarRequest> request) {
    return Call(Post(ApiList::UpgradeCar, request), Twin(LocalDatabaseManager::UpgradeCar, request));
}

ApiCall<> EquipCar(Shared<EquipCarRequest> request) {
    return Call(Post(ApiList::EquipCar, request), Twin(LocalDatabaseManager::EquipCar, request));
}

ApiCall<> ChangeCarSubName(Shared<ChangeCarSubNameRequest> request) {
    return Call(Post(ApiList::ChangeCarSubName, request), Twin(LocalDatabaseManager::ChangeCarSubName, request));
}

ApiCall<> GetCarBlueprint(Shared<GetBlueprintRequestData> request) {
    return Call(PostFullJson(ApiList::GetBlueprint, request));
}

ApiCall<> GetRandomCarBlueprint() {
    return Call(Post(ApiList::GetRandomBlueprint));
}

}  // namespace net::ApiManager
