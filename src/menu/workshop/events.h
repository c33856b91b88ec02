#pragma once

#include "data/records/enums/car_enums.h"
#include "services/events/slots.h"

namespace data {
struct AccessoryData;
}

namespace menu {
class WSAccessoryItem;
}

namespace services::EventManager {

inline constexpr Multicast<Weak<menu::WSAccessoryItem>> OnSelectWSAccessoryItem;
inline constexpr Multicast<Shared<AccessoryData>> OnRemoveFuseIngredientDataItem;
inline constexpr Multicast<> OnWorkShopChangeViewState;
inline constexpr Multicast<Shared<AccessoryData>> OnRemoveFuseMainItem;
inline constexpr Multicast<Quality, List<Shared<AccessoryData>>> OnQuickSelectIngredientQuality;
inline constexpr Multicast<Quality> OnQuickRemoveIngredientQuality;
inline constexpr Multicast<> OnUpgradeWSSuccess;
inline constexpr Multicast<> OnReloadDataItemWS;
inline constexpr Multicast<> PlayEffectFuseSuccess;

}  // namespace services::EventManager
