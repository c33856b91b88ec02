#pragma once

#include "data/records/enums/economy_enums.h"
#include "services/events/slots.h"

namespace data {
struct AccessoryData;
}

/// The player's store has changed something.
namespace services::EventManager {

inline constexpr Multicast<> OnBattleChestItemsChangeStatusLocalSuccess;
inline constexpr Multicast<> OnCollectionDataChanged;
inline constexpr Multicast<List<Shared<AccessoryData>>> OnAddAccessoryDataSuccess;
inline constexpr Multicast<RewardType> RefreshItemOnGarage;
inline constexpr Multicast<int> OnEquipedCarPowerChange;
inline constexpr Multicast<int, int> OnAddBlueprintFragmentValue;
inline constexpr Multicast<String> OnEquipCarDone;
inline constexpr Multicast<String> ReloadScreenShotImg;
inline constexpr Multicast<> CheckNotifyNewAccessory;
inline constexpr Multicast<> OnReloadBottomBarNotify;
inline constexpr Multicast<> UpdateLocalDataDone;
inline constexpr Multicast<> OnGetEventDataDone;
inline constexpr Multicast<> OnUnEquipCarAccessorySuccess;
inline constexpr Multicast<> OnQuestUpdated;
inline constexpr Provider<> InitializeMailBoxNotificationAction;
inline constexpr Provider<> ReloadChestData;
inline constexpr Multicast<> OnSkipGarageTutorialDone;
inline constexpr Multicast<> OnCompleteGarageTutorialDone;

}  // namespace services::EventManager
