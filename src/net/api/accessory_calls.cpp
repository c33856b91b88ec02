#include "net/api/accessory_calls.h"

#include "net/api/call_sequence.h"

namespace net::ApiManager {

ApiCall<> EquipAccessory(Shared<EquipAccessoryRequest> request) {
    return Call(Post(ApiList::EquipAccessory, request), MissingTwin("EquipAccessory", request));
}

ApiCall<> UnEquipAllAccessoryOnCar(Shared<UnEquipAllAccessoryOnCarRequest> request) {
    return Call(Post(ApiList::UnEquipAllAccessoryOnCar, request), MissingTwin("UnEquipAllAccessoryOnCar", request));
}

ApiCall<> EquipAccessories(Shared<EquipAccessoriesRequest> request) {
    return Call(Post(ApiList::EquipAccessories, request), MissingTwin("EquipAccessories", request));
}

ApiCall<> SellAccessories(Shared<SellAccessoriesRequest> request) {
    return Call(Post(ApiList::SellAccessories, request), MissingTwin("SellAccessories", request));
}

ApiCall<> LockAccessory(Shared<LockAccessoryRequest> request) {
    return Call(Post(ApiList::LockAccessory, request), MissingTwin("LockAccessory", request));
}

ApiCall<> ConfirmAccessoryData(Shared<ConfirmAccessoriesRequest> request) {
    return Call(Post(ApiList::ConfirmAccessories, request), MissingTwin("ConfirmAccessoryData", request));
}

ApiCall<> RemoveAllAccessory() {
    return Call(Post(ApiList::RemoveAllAccessory).With(Retry::Never));
}

ApiCall<Shared<BuyAccessoryGuideResponse>> BuyAccessoryGuide(Shared<BuyAccessoryGuideRequest> request) {
    return Call<Shared<BuyAccessoryGuideResponse>>(Post(ApiList::BuyAccessoryGuide, request),
                                                   MissingTwin("BuyAccessoryGuide", request));
}

ApiCall<Shared<FuseAccessoryResponse>> OnFuseAccessory(Shared<FuseAccessoryRequest> request) {
    return Call<Shared<FuseAccessoryResponse>>(Post(ApiList::FuseAccessory, request));
}

ApiCall<> OnUpgradeWorkShop(Shared<UpgradeWorkShopRequest> request) {
    return Call(Post(ApiList::UpgradeWorkShop, request).With(Retry::OnlyAfter401).With(TwinAnswers::Offline),
                MissingTwin("OnUpgradeWorkshop", request));
}

ApiCall<Shared<SchematicAccessoryResponse>> OnSchematicAccessory(Shared<SchematicAccessoryRequest> request) {
    return Call<Shared<SchematicAccessoryResponse>>(Post(ApiList::SchematicAccessory, request).EvenOffline());
}

}  // namespace net::ApiManager
