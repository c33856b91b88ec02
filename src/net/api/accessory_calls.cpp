/*
 * Sends the changes to the player's accessories and workshop to the server. Most are handed to
 * `Write`, each with its route and the function from `Rules` for the same action. The other four
 * build their own `Call` and settle there how it is repeated and whether a twin can answer for the
 * server.
 */
#include "net/api/accessory_calls.h"

#include "data/device/config.h"
#include "data/rules/cars/accessories.h"
#include "data/rules/player/new_account.h"
#include "net/api/write.h"
#include "net/offline/accessory_twins.h"

namespace net::ApiManager {

ApiCall<> EquipAccessory(Shared<EquipAccessoryRequest> request) {
    return Write(ApiList::EquipAccessory, Rules::EquipAccessory, request);
}

ApiCall<> UnEquipAllAccessoryOnCar(Shared<UnEquipAllAccessoryOnCarRequest> request) {
    return Write(ApiList::UnEquipAllAccessoryOnCar, Rules::UnEquipAllAccessoryOnCar, request);
}

ApiCall<> EquipAccessories(Shared<EquipAccessoriesRequest> request) {
    return Write(ApiList::EquipAccessories, Rules::EquipAccessories, request);
}

ApiCall<> SellAccessories(Shared<SellAccessoriesRequest> request) {
    return Write(ApiList::SellAccessories, Rules::SellAccessories, request);
}

ApiCall<> LockAccessory(Shared<LockAccessoryRequest> request) {
    return Write(ApiList::LockAccessory, Rules::LockAccessory, request);
}

ApiCall<> ConfirmAccessoryData(Shared<ConfirmAccessoriesRequest> request) {
    return Write(ApiList::ConfirmAccessories, Rules::ConfirmAccessories, request);
}

// `WantsRetry` turns down `Retry::Never`, so a lost reply or a refused token ends this after one
// send, and no twin steps in.
ApiCall<> RemoveAllAccessory() {
    return Call(Post(ApiList::RemoveAllAccessory).With(Retry::Never));
}

ApiCall<Shared<BuyAccessoryGuideResponse>> BuyAccessoryGuide(Shared<BuyAccessoryGuideRequest> request) {
    // The accessory has the same id whoever answers.
    request->AccessoryInstanceId = Rules::NewInstanceId(Config::Current().DeviceId);
    // The id has to be in the request before this line, as both the post and the twin are made
    // from it.
    return Call<Shared<BuyAccessoryGuideResponse>>(Post(ApiList::BuyAccessoryGuide, request),
                                                   Twin(LocalDatabaseManager::BuyAccessoryGuide, request));
}

// A tapped call is tried even while the server is silent, when others are held back. There is no
// twin to fuse on the device.
ApiCall<Shared<FuseAccessoryResponse>> OnFuseAccessory(Shared<FuseAccessoryRequest> request) {
    return Call<Shared<FuseAccessoryResponse>>(Post(ApiList::FuseAccessory, request).OnTap());
}

ApiCall<> OnUpgradeWorkShop(Shared<UpgradeWorkShopRequest> request) {
    return Write(ApiList::UpgradeWorkShop, Rules::UpgradeWorkShop, request);
}

// `EvenOffline` lifts the check on `IsNotConnected`, which can stop a fuse before it is sent.
ApiCall<Shared<SchematicAccessoryResponse>> OnSchematicAccessory(Shared<SchematicAccessoryRequest> request) {
    return Call<Shared<SchematicAccessoryResponse>>(Post(ApiList::SchematicAccessory, request).EvenOffline().OnTap());
}

}  // namespace net::ApiManager
