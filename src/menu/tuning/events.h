#pragma once

#include "data/records/enums/economy_enums.h"
#include "services/events/slots.h"

namespace ui {
struct DynamicScrollViewPlaceHolder;
}

/// Between the parts of the car screen.
namespace services::EventManager {

inline constexpr Multicast<> OnInitCamGarage;
inline constexpr Multicast<String, String> OnChangeCarSubNameDone;
inline constexpr Multicast<PriceType> OnBuyAccessoryGuildClick;
inline constexpr Multicast<Shared<ui::DynamicScrollViewPlaceHolder>> OnSelectUpgradeAccessoryItemEquipped;
inline constexpr Multicast<> OnCloseAccessorySelect;

}  // namespace services::EventManager
