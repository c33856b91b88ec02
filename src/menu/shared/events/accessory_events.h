#pragma once

#include <utility>

#include "data/records/enums/car_enums.h"
#include "services/events/menu_enums.h"
#include "services/events/slots.h"

namespace data {
struct Accessory;
struct AccessoryData;
struct BuyAccessoryGuideResponse;
struct FuseAccessoryResponse;
}  // namespace data

namespace menu {
class AccessoryGuideItem;
class UpgradeAccessoryItem;
}  // namespace menu

/// Accessories: what is chosen, and what has happened to one.
namespace services::EventManager {

inline constexpr Multicast<Shared<AccessoryData>, String> OnEquipAccessorySuccessDone;
inline constexpr Multicast<List<std::pair<int, String>>> OnSellAccessorySuccessDone;
inline constexpr Multicast<String, bool> OnLockAccessorySuccess;
inline constexpr Multicast<AccessoryType, String> OnUnEquipAccessoryDone;
inline constexpr Multicast<Shared<BuyAccessoryGuideResponse>> BuyAccessoryGuideDone;
inline constexpr Multicast<GarageTurningTab> OnSelectCarSlotElement;
inline constexpr Multicast<Weak<menu::UpgradeAccessoryItem>> OnSelectUpgradeAccessoryItem;
inline constexpr Provider<void(Shared<Accessory>, bool)> OnCollectionPreviewAccessory;
inline constexpr Multicast<Weak<menu::AccessoryGuideItem>> OnSelectAccessoryGuideItem;
inline constexpr Multicast<AccessoryType> OnSelectAccessoryInventoryTab;
inline constexpr Multicast<bool> OnChangeAccessoryViewType;
inline constexpr Provider<bool()> OnGetCurrentAccessoryViewType;
inline constexpr Multicast<AccessoryViewState> OnChangeTurningItemViewState;
inline constexpr Multicast<bool> OnCheckPassiveEffect;
inline constexpr Multicast<bool, bool> OnCheckPassiveCurrent;
inline constexpr Multicast<bool, bool> OnCheckPassiveCompare;
inline constexpr Multicast<Shared<FuseAccessoryResponse>> OnFuseAccessorySuccess;

}  // namespace services::EventManager
