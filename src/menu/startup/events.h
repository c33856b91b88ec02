#pragma once

#include "services/events/slots.h"

/// Between the steps of the start-up.
namespace services::EventManager {

inline constexpr Provider<void(int, float)> ConfigLoadingBar;
inline constexpr Multicast<bool> ConfigDownloading;
inline constexpr Multicast<bool> SaveRate;
inline constexpr Provider<bool()> GetRate;

}  // namespace services::EventManager
