#pragma once

#include "data/records/accessories/accessory_data.h"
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

/// Takes the car's accessory of that type off, if it has one.
void FreeAccessorySlot(const PlayerData& player, const String& carInstanceId, AccessoryType type);

/// A copy of the car under another instance id.
Shared<CarData> AddCarDataAsync(const Shared<CarData>& carData, const String& cloneInstanceId);

/// A copy of the accessory under another instance id, at level 0 and without its type and quality.
Shared<AccessoryData> AddAccessoryAsync(const Shared<AccessoryData>& accessoryData, const String& cloneInstanceId);

/// What a guide offers to that car. It raises an item that the car has, even if the guide's own one is not among them.
Shared<AccessoryData> GuideAccessoryFor(const CarData& car, const Shared<AccessoryData>& offered);

/// The accessory that a guide yields, fitted to the car. Absent when its design is unknown.
Shared<AccessoryData> MakeGuideAccessory(const Shared<AccessoryData>& offered, const String& instanceId,
                                         const String& carInstanceId);

/// Takes off all that the car wears.
void FreeAccessorySlots(const PlayerData& player, const String& carInstanceId);

/// Makes this one of the player's cars the only equipped one.
void RaceWith(const PlayerData& player, const Shared<CarData>& chosen);

/// The player also comes to own what the car wears, and its model's own surfaces. One that is marked as equipped is the
/// only one from then on. Throws for an unknown model.
void AddCar(PlayerData& player, const Shared<CarData>& car);

/// An accessory keeps only its first stat.
void KeepFirstStat(AccessoryData& accessory);
/// Applies `KeepFirstStat`, and fills in a missing quality.
void AddAccessory(PlayerData& player, const Shared<AccessoryData>& accessory);

}  // namespace data::Rules
