/*
 * Declares the calls that change the player's accessories and workshop; those that return a plain
 * `ApiCall<>` bring no data of their own, while buying a guide, fusing and using a schematic have
 * typed responses.
 */
#pragma once

#include "data/records/accessories/accessory_messages.h"
#include "data/records/workshop/workshop_messages.h"
#include "net/http/api_call.h"

/// The player's accessories, and the workshop that makes them.
namespace net::ApiManager {

ApiCall<> EquipAccessory(Shared<EquipAccessoryRequest> request);
ApiCall<> UnEquipAllAccessoryOnCar(Shared<UnEquipAllAccessoryOnCarRequest> request);
ApiCall<> EquipAccessories(Shared<EquipAccessoriesRequest> request);
ApiCall<> SellAccessories(Shared<SellAccessoriesRequest> request);
ApiCall<> LockAccessory(Shared<LockAccessoryRequest> request);
/// Clears their mark as new.
ApiCall<> ConfirmAccessoryData(Shared<ConfirmAccessoriesRequest> request);
// Goes out once at most, so a caller must be ready for it to fail.
ApiCall<> RemoveAllAccessory();
// Overwrites `AccessoryInstanceId` in the caller's request, which must not be null.
ApiCall<Shared<BuyAccessoryGuideResponse>> BuyAccessoryGuide(Shared<BuyAccessoryGuideRequest> request);

ApiCall<Shared<FuseAccessoryResponse>> OnFuseAccessory(Shared<FuseAccessoryRequest> request);
ApiCall<> OnUpgradeWorkShop(Shared<UpgradeWorkShopRequest> request);
ApiCall<Shared<SchematicAccessoryResponse>> OnSchematicAccessory(Shared<SchematicAccessoryRequest> request);

}  // namespace net::ApiManager
