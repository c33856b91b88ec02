/*
 * Holds the events by which the shop's parts reach one another without a direct reference, such as
 * a tapped head and the list that folds its section.
 */
#pragma once

#include "services/events/menu_enums.h"
#include "services/events/slots.h"

namespace menu {
// Declared only, as the events merely name it inside a `Shared`.
struct ChestInfoTabData;
}

/// Between the parts of the shop.
namespace services::EventManager {

// The flag tells whether the section is open after the tap.
inline constexpr Multicast<ChestInfoTabType, bool> OnChestInfoTabClick;
inline constexpr Multicast<Shared<menu::ChestInfoTabData>, bool> OnUpdateChestInfoCarTabData;
inline constexpr Multicast<Shared<menu::ChestInfoTabData>, bool> OnUpdateChestInfoAccessoryTabData;
inline constexpr Multicast<Shared<menu::ChestInfoTabData>, bool> OnUpdateChestInfoBluePrintTabData;
inline constexpr Multicast<> OnConnectionError;
inline constexpr Multicast<> OnBannerChestEnded;

}  // namespace services::EventManager
