#pragma once

#include "data/records/accessories/accessory_messages.h"
#include "data/records/enums/car_enums.h"
#include "data/records/workshop/workshop_messages.h"
#include "net/http/api_call.h"

namespace net::DataManagerStatic {

// Fitting, selling and buying accessories. Accessories and cars are named by their instance ids.

/// Takes off what is in the slot. Fitting the one that is there already takes it off.
ApiCall<> OnEquipCarAccessory(String accessoryId, String carInstanceId);
/// `NotFound` without a call when the slot is empty.
ApiCall<> OnUnEquipCarAccessory(AccessoryType type, String carInstanceId);
/// Raises `OnUnEquipCarAccessorySuccess` even after a failure.
ApiCall<> UnEquipCarAccessoriesOnCar(String carInstanceId);

ApiCall<> SellAccessories(List<String> instanceIds);
ApiCall<> OnLockAccessory(String accessoryInstanceId, bool isLock);
/// Clears their mark as new.
ApiCall<> ConfirmAccessoryDatas(Shared<ConfirmAccessoriesRequest> request);

/// Buys a ready-made accessory and fits it. One that costs ads comes with the last of them.
ApiCall<Shared<BuyAccessoryGuideResponse>> BuyAccessoryGuide(Shared<BuyAccessoryGuideRequest> request);

}  // namespace net::DataManagerStatic
