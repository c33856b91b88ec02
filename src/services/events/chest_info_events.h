#pragma once

#include "services/events/menu_enums.h"
#include "services/events/slots.h"

namespace menu {
struct ChestInfoTabData;
}

/// Chest information and start-up.
namespace services::EventManager {

inline constexpr Multicast<ChestInfoTabType, bool> OnChestInfoTabClick;
inline constexpr Multicast<Shared<menu::ChestInfoTabData>, bool> OnUpdateChestInfoCarTabData;
inline constexpr Multicast<Shared<menu::ChestInfoTabData>, bool> OnUpdateChestInfoAccessoryTabData;
inline constexpr Multicast<Shared<menu::ChestInfoTabData>, bool> OnUpdateChestInfoBluePrintTabData;
/// Removes the start-up screen.
inline constexpr Provider<> OnDestroyDownloadDataLayer;

}  // namespace services::EventManager
