#pragma once

#include <optional>

#include "race/session/preparation/vehicle_information.h"

namespace data {
struct AccessoryData;
struct AdaptiveAccelerationPreset;
struct Car;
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

/// The item that the design calls by that id; the blink for any that it does not know.
Ability::Identity GetId(int designId);
/// Gives a car without surfaces its model's own.
void ValidateCarData(CarData& car);
/// Writes the model, parts and surfaces into `info`.
void ConvertCarDataToModelData(const CarData& car, const AccessoryList& accessories, VehicleInformation& info);
/// The parts' models by slot, with the car's stock ones where none is fitted.
List<String> GetAccessoryData(const AccessoryList& accessories, const Car& car);
Dictionary<Ability::Identity, float> CalculateSpecialStats(const AccessoryList& accessories);
/// The stance of the first complete set, or 0.
int GetWheelsTransformId(const AccessoryList& accessories, int carID);
List<Shared<Ability>> GetAbilities(const CarData& car, const AccessoryList& accessories);

/// Three points from the speeds in `info`, or none without a table. The acceleration is the level's own unless one is
/// given. Throws `KeyError` for a level that the table skips.
std::vector<Vector2> GetAccelerationPoints(const Shared<AdaptiveAccelerationPreset>& preset, int carLevel,
                                           const VehicleInformation& info, std::optional<float> acceleration = {});

}  // namespace GameDataProcessor

}  // namespace race
