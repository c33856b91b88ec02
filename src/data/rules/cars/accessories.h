#pragma once

#include "data/records/accessories/accessory_messages.h"
#include "data/records/workshop/workshop_messages.h"
#include "data/rules/change.h"

/// What a player can do with accessories, the workshop included.
namespace data::Rules {

/// Fits the first of each pair to the car, and takes the second off, as well as what was in the slot. Each must fit the
/// model, and the car's level must have opened its slot.
Change EquipAccessories(const Shared<PlayerData>& player, const EquipAccessoriesRequest& request);
Change EquipAccessory(const Shared<PlayerData>& player, const EquipAccessoryRequest& request);
Change UnEquipAllAccessoryOnCar(const Shared<PlayerData>& player, const UnEquipAllAccessoryOnCarRequest& request);

Change LockAccessory(const Shared<PlayerData>& player, const LockAccessoryRequest& request);
/// One that has been sold since it was seen is passed over.
Change ConfirmAccessories(const Shared<PlayerData>& player, const ConfirmAccessoriesRequest& request);
/// Neither a locked nor a fitted one can be sold.
Change SellAccessories(const Shared<PlayerData>& player, const SellAccessoriesRequest& request);
/// The accessory gets the request's `AccessoryInstanceId`, and is fitted at once.
Change BuyAccessoryGuide(const Shared<PlayerData>& player, const BuyAccessoryGuideRequest& request, DateTime now);

/// The fusion succeeds when the request has an `AccessoryInstanceId`, which the better version then gets. The server
/// draws that. The ingredients are spent either way.
Change FuseAccessory(const Shared<PlayerData>& player, const FuseAccessoryRequest& request);
/// In percent. Refuses ingredients that cannot be spent.
float ChanceToFuse(const PlayerData& player, const FuseAccessoryRequest& request);
Change UpgradeWorkShop(const Shared<PlayerData>& player, const UpgradeWorkShopRequest& request);
/// The accessory that it makes gets that instance id.
Change MakeFromRecipe(const Shared<PlayerData>& player, const SchematicAccessoryRequest& request,
                      const String& instanceId);

}  // namespace data::Rules
