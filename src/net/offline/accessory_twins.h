#pragma once

#include "data/records/accessories/accessory_messages.h"
#include "data/records/workshop/workshop_messages.h"
#include "net/http/api_call.h"

/// The offline twins of accessories and the workshop.
namespace net::LocalDatabaseManager {

ApiReply<> EquipAccessory(const Shared<EquipAccessoryRequest>& request);
ApiReply<> UnEquipAllAccessoryOnCar(const Shared<UnEquipAllAccessoryOnCarRequest>& request);
ApiReply<> SellAccessories(const Shared<SellAccessoriesRequest>& request);
ApiReply<> LockAccessory(const Shared<LockAccessoryRequest>& request);
ApiReply<> ConfirmAccessoryData(const Shared<ConfirmAccessoriesRequest>& request);
ApiReply<> OnUpgradeWorkshop(const Shared<UpgradeWorkShopRequest>& request);

/// Fits them itself, and saves.
ApiReply<> EquipAccessories(const Shared<EquipAccessoriesRequest>& request);

/// Paid with ads, the reply has the accessory only at the last one. The store counts the ads.
ApiReply<Shared<BuyAccessoryGuideResponse>> BuyAccessoryGuide(const Shared<BuyAccessoryGuideRequest>& request);

}  // namespace net::LocalDatabaseManager
