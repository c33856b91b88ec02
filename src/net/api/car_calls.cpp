#include "net/api/car_calls.h"

#include "data/rules/cars/garage.h"
#include "net/api/write.h"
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
