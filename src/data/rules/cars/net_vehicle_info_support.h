#pragma once

#include <optional>
#include <vector>

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "data/records/matchmaking/net_vehicle_info.h"

namespace data {

struct AdaptiveAccelerationPreset;

/// A car's list of parts has a slot for each accessory type, at its number divided by 1000. The first stays empty.
constexpr int AccessorySlotCount = 9;
constexpr int AccessorySlot(AccessoryType type) {
    return static_cast<int>(type) / 1000;
}
constexpr int MaxAbilityLevel = 9;

/// Describes an owned car as a race and the other players need it.
namespace NetVehicleInfoSupport {

using AccessoryList = List<Shared<AccessoryData>>;

/// The car with the accessories that are fitted to it. Throws when it, or a design record that it needs, is missing.
Shared<NetVehicleInfo> GetNetVehicleInfo(const String& driver, const Shared<CarData>& car,
                                         const AccessoryList& accessories);

/// Writes the model, parts and surfaces into `info`.
void ConvertCarDataToModelData(const CarData& car, const AccessoryList& accessories, NetVehicleInfo& info);
/// The item that the design calls by that id; the blink for any that the race does not know, which the content check
/// names.
NetAbility::Identity GetId(int id);
List<Shared<NetAbility>> GetAbilities(const CarData& car, const AccessoryList& accessories);
/// The stance of the first complete set, or 0.
int GetWheelsTransformId(const AccessoryList& accessories, int carID);
/// The parts' models by slot, with the body kit's or else the car's stock ones where none is fitted.
List<String> GetAccessoryData(const AccessoryList& accessories, const Car& car, int bodyKitId = -1);

/// Three points from km/h to acceleration, or none without a table. The speeds are in m/s, and the acceleration is the
/// level's own unless one is given. Throws `KeyError` for a level that the table skips.
std::vector<Vector2> GetAccelerationPoints(const Shared<AdaptiveAccelerationPreset>& preset, int carLevel,
                                           float baseSpeed, float maxSpeed, std::optional<float> acceleration = {});

}  // namespace NetVehicleInfoSupport
}  // namespace data
