#pragma once

#include "data/records/enums/car_enums.h"
#include "data/records/enums/economy_enums.h"
#include "engine/core/date_time.h"
#include "services/events/slots.h"

namespace data {
struct AccessoryData;
struct OpenChestResponseData;
}  // namespace data

/// Chests and battle chests.
namespace services::EventManager {

inline constexpr Provider<void(AccessoryType, Shared<AccessoryData>)> OnTurningCarAccessory;
inline constexpr Multicast<Shared<OpenChestResponseData>> OnOpenChestPackDone;
inline constexpr Multicast<int, DateTime, BattleChestState> OnBattleChestItemChangeStatusAsyncSuccess;
inline constexpr Multicast<> OnBattleChestItemsChangeStatusLocalSuccess;
inline constexpr Multicast<> OnUpdateBattleChestVisual;

}  // namespace services::EventManager
