#pragma once

#include "services/events/slots.h"

/// Packs, chest data and shop badge.
namespace services::EventManager {

inline constexpr Multicast<> OnHidePopupPackInfo;
inline constexpr Provider<> ReloadChestData;
inline constexpr Provider<> InitializeShopSaleNotificationAction;

}  // namespace services::EventManager
