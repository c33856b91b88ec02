#pragma once

#include "data/records/accessories/accessory_data.h"
#include "data/records/accessories/accessory_messages.h"
#include "data/records/cars/car_data.h"
#include "data/records/enums/return_code.h"
#include "data/records/player/player_data.h"

/// The cars and accessories that a player owns.
namespace data::Rules {

/// Absent when no car is marked as equipped.
Shared<CarData> FindEquippedCar(const PlayerData& player);

// The first with that instance id, or absent.

Shared<CarData> FindCar(const PlayerData& player, const String& instanceId);
Shared<AccessoryData> FindAccessory(const PlayerData& player, const String& instanceId);

/// Puts the first of each pair on the car and takes the second off. Unknown ids are passed over.
void EquipAccessories(const PlayerData& player, const EquipAccessoriesRequest& request);

/// Takes the car's accessory of that type off, if it has one.
void FreeAccessorySlot(const PlayerData& player, const String& carInstanceId, AccessoryType type);

/// A copy of the car under another instance id.
Shared<CarData> AddCarDataAsync(const Shared<CarData>& carData, const String& cloneInstanceId);

/// A copy of the accessory under another instance id, at level 0 and without its type and quality.
Shared<AccessoryData> AddAccessoryAsync(const Shared<AccessoryData>& accessoryData, const String& cloneInstanceId);

/// The accessory that a guide yields, fitted to the car. Absent when its design is unknown.
Shared<AccessoryData> MakeGuideAccessory(const Shared<AccessoryData>& offered, const String& instanceId,
                                         const String& carInstanceId);

/// Takes off all that the car wears.
void FreeAccessorySlots(const PlayerData& player, const String& carInstanceId);

/// Makes this one of the player's cars the only equipped one.
void EquipCar(const PlayerData& player, const Shared<CarData>& chosen);

/// `OK`, or why these cannot be sold: one is not the player's, or it is locked or equipped. Goes by instance ids.
ReturnCode CheckCarSale(const PlayerData& player, const List<String>& carIds);

/// The player also comes to own what the car wears, and its model's own surfaces. Throws for an unknown model.
void AddCar(PlayerData& player, const Shared<CarData>& car);

/// An accessory keeps only its first stat.
void KeepFirstStat(AccessoryData& accessory);
/// Applies `KeepFirstStat`, and fills in a missing quality.
void AddAccessory(PlayerData& player, const Shared<AccessoryData>& accessory);

}  // namespace data::Rules
