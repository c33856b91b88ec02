#pragma once

#include "engine/core/dictionary.h"
#include "engine/tasks/task.h"
#include "services/events/slots.h"

namespace data {
struct CarData;
}

namespace menu {
class IShowRoom_Slot;
class ShowRoom_AccessoryItem;
class ShowRoom_CarItemBase;
}  // namespace menu

/// Where the parts of the showroom meet. Nobody provides anything while it is closed.
namespace services::ShowRoomEventManager {

// The mode

inline constexpr Multicast<> OnExitShowRoom;
/// The world and the data of the showroom in view are ready.
inline constexpr Multicast<> OnLoadingDataCompleted;
/// The showroom's level has risen.
inline constexpr Multicast<> OnUpgrade;
/// Builds the world again, from `ShowRoomUtilities::Current().CurrentShowRoomData`.
inline constexpr Provider<Task<>()> OnReload;
/// What shows the showroom's data draws itself again.
inline constexpr Multicast<> OnReloadUI;

// Panels

inline constexpr Provider<> OnHideAllPanel;
inline constexpr Provider<> OnReloadSlotTab;
inline constexpr Multicast<> OnReloadIncomeSlotPanel;
/// Opens the shop on its upgrades.
inline constexpr Multicast<> GotoUpgradeShop;
inline constexpr Provider<void(Weak<menu::ShowRoom_CarItemBase>)> OpenSelectCarPanel;
inline constexpr Multicast<Weak<menu::ShowRoom_AccessoryItem>> OnSelectAccessoryItem;
inline constexpr Multicast<Weak<menu::ShowRoom_AccessoryItem>> OnShowAccessoryInfo;

// Slots, by their ids

inline constexpr Provider<Weak<menu::IShowRoom_Slot>()> GetCurrentSelectSlot;
inline constexpr Multicast<int> SetCurrentSelectSlot;
inline constexpr Provider<int()> GetCurrentSlotId;
/// Shows the slot in the shop's slot tab.
inline constexpr Multicast<int> SetCurrentSettingSlot;
/// These have begun to earn.
inline constexpr Provider<void(List<int>)> ActiveLevelSlot;
/// These have paid.
inline constexpr Provider<void(List<int>)> ClaimedLevelSlot;
/// The server has sold the slot. False when the floor in view does not have it.
inline constexpr Provider<Task<bool>(int)> UnlockLevelSlot;
/// Puts a car on a slot. The last argument hears whether it stands there.
inline constexpr Multicast<int, Shared<CarData>, Action<bool>> EquipSlot;
inline constexpr Multicast<int, Action<bool>> UnEquipSlot;
/// The instance id of the car on each slot.
inline constexpr Provider<Dictionary<int, String>()> GetEquipedSlots;

// Floors, from 0

inline constexpr Multicast<int> OnChangeFloor;
inline constexpr Provider<Task<>(int)> OnReloadFloor;
/// Lists the floors again.
inline constexpr Provider<Task<>()> OnReloadChangeFloorUI;
inline constexpr Provider<void(bool)> ActiveCharacterCamera;

}  // namespace services::ShowRoomEventManager
