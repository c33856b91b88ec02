#include "net/api/accessory_calls.h"

#include "net/api/call_sequence.h"
#include "net/offline/accessory_twins.h"

namespace net::ApiManager {

ApiCall<> EquipAccessory(Shared<EquipAccessoryRequest> request) {
    return Call(Post(ApiList::EquipAccessory, request), Twin(LocalDatabaseManager::EquipAccessory, request));
}

ApiCall<> UnEquipAllAccessoryOnCar(Shared<UnEquipAllAccessoryOnCarRequest> request) {
    return Call(Post(ApiList::UnEquipAllAccessoryOnCar, request),
                Twin(LocalDatabaseManager::UnEquipAllAccessoryOnCar, request));
}

ApiCall<> EquipAccessories(Shared<EquipAccessoriesRequest> request) {
    return Call(Post(ApiList::EquipAccessories, request), Twin(LocalDatabaseManager::EquipAccessories, request));
}

ApiCall<> SellAccessories(Shared<SellAccessoriesRequest> request) {
    return Call(Post(ApiList::SellAccessories, request), Twin(LocalDatabaseManager::SellAccessories, request));
}

ApiCall<> LockAccessory(Shared<LockAccessoryRequest> request) {
    return Call(Post(ApiList::LockAccessory, request), Twin(LocalDatabaseManager::LockAccessory, request));
}

ApiCall<> ConfirmAccessoryData(Shared<ConfirmAccessoriesRequest> request) {
    return Call(Post(ApiList::ConfirmAccessories, request), Twin(LocalDatabaseManager::ConfirmAccessoryData, request));
}

ApiCall<> RemoveAllAccessory() {
    return Call(Post(ApiList::RemoveAllAccessory).With(Retry::Never));
}

ApiCall<Shared<BuyAccessoryGuideResponse>> BuyAccessoryGuide(Shared<BuyAccessoryGuideRequest> request) {
    return Call<Shared<BuyAccessoryGuideResponse>>(Post(ApiList::BuyAccessoryGuide, request),
                                                   Twin(LocalDatabaseManager::BuyAccessoryGuide, request));
}

ApiCall<Shared<FuseAccessoryResponse>> OnFuseAccessory(Shared<FuseAccessoryRequest> request) {
    return Call<Shared<FuseAccessoryResponse>>(Post(ApiList::FuseAccessory, request));
}

ApiCall<> OnUpgradeWorkShop(Shared<UpgradeWorkShopRequest> request) {
    return Call(Post(ApiList::UpgradeWorkShop, request).With(Retry::OnlyAfter401).With(TwinAnswers::Offline),
                Twin(LocalDatabaseManager::OnUpgradeWorkshop, request));
}

ApiCall<Shared<SchematicAccessoryResponse>> OnSchematicAccessory(Shared<SchematicAccessoryRequest> request) {
    return Call<Shared<SchematicAccessoryResponse>>(Post(ApiList::SchematicAccessory, request).EvenOffline());
}

}  // namespace net::ApiManager
