#pragma once

#include "services/events/slots.h"

/// What is new has changed.
namespace services::EventManager {

inline constexpr Multicast<> ClearFriendRequestListMainMenu;
inline constexpr Multicast<int, int> OnNotifyBodySurfaceChange;
inline constexpr Multicast<int, int> OnNotifyRimSurfaceChange;
inline constexpr Multicast<int, int> OnNotifyGlassSurfaceChange;
inline constexpr Multicast<int, int> OnNotifyDecalChange;
inline constexpr Multicast<int> OnCarCustomizeNotifyChange;
inline constexpr Multicast<> OnNotifyBlueprintChange;

}  // namespace services::EventManager
