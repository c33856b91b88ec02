#pragma once

#include "data/records/enums/car_enums.h"
#include "services/events/slots.h"

namespace data {
struct AccessoryData;
struct FuseAccessoryResponse;
}  // namespace data

namespace menu {
class WSAccessoryItem;
}

/// Workshop.
namespace services::EventManager {

inline constexpr Multicast<Shared<FuseAccessoryResponse>> OnFuseAccessorySuccess;
inline constexpr Multicast<Weak<menu::WSAccessoryItem>> OnSelectWSAccessoryItem;
inline constexpr Multicast<Weak<menu::WSAccessoryItem>> OnSelectFuseAccessoryItem;
inline constexpr Multicast<Weak<menu::WSAccessoryItem>> OnRemoveFuseIngredientItem;
inline constexpr Multicast<Shared<AccessoryData>> OnRemoveFuseIngredientDataItem;
inline constexpr Multicast<Weak<menu::WSAccessoryItem>> OnSelectFuseIngredientItem;
inline constexpr Multicast<> OnWorkShopChangeViewState;
inline constexpr Multicast<Shared<AccessoryData>> OnRemoveFuseMainItem;
inline constexpr Multicast<> OnRemoveFuseMainItemSuccess;
inline constexpr Multicast<Weak<menu::WSAccessoryItem>> OnSelectFuseMainItem;
inline constexpr Multicast<Quality, bool> OnSelectWSIngredientSlot;
inline constexpr Multicast<Quality, List<Shared<AccessoryData>>> OnQuickSelectIngredientQuality;
inline constexpr Multicast<Quality> OnQuickRemoveIngredientQuality;
inline constexpr Multicast<> OnUpgradeWSSuccess;
inline constexpr Multicast<> OnWSFilterButtonClick;
inline constexpr Provider<bool()> IsMaxFuseRate;
inline constexpr Multicast<> OnCloseFuseSuccessPanel;
inline constexpr Multicast<> OnReloadDataItemWS;
inline constexpr Multicast<> PlayEffectFuseSuccess;

}  // namespace services::EventManager
