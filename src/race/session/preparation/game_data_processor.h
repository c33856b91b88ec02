#pragma once

#include "race/session/preparation/vehicle_information.h"

namespace data {
struct AccessoryData;
struct CarData;
}  // namespace data

namespace race {

class VehicleBuilder;

/// Turns the player's garage into a race car.
namespace GameDataProcessor {

using AccessoryList = List<Shared<AccessoryData>>;

/// The equipped car. Throws when it, or a design record that it needs, is missing.
Shared<VehicleInformation> DescribePlayerVehicle();
/// The same into a builder, but for the acceleration points and the nitro's speed. A failure leaves the builder alone.
void HandlePlayerVehicle(VehicleBuilder& builder);
/// 1, with an error, without an equipped car.
int GetCarLevel();
/// Drawn anew for each bot.
int GetBotSkillLevel();

/// Gives a car without surfaces its model's own.
void ValidateCarData(CarData& car);
Dictionary<Ability::Identity, float> CalculateSpecialStats(const AccessoryList& accessories);
/// By the parts that the player's car wears.
Dictionary<Ability::Identity, float> CalculateOwnSpecialStats();

}  // namespace GameDataProcessor

}  // namespace race
