#pragma once

#include "data/records/matchmaking/net_vehicle_info.h"
#include "net/layer.h"

namespace data::NetVehicleInfoSupport {

/// The player's equipped car. Throws when it, or a design record that it needs, is missing.
Shared<NetVehicleInfo> GetNetVehicleInfo();

}  // namespace data::NetVehicleInfoSupport
