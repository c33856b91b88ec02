#pragma once

#include "services/events/slots.h"

/// Race tracking.
namespace services::EventManager {

inline constexpr Provider<void(int)> OnTrackingUseQuickNitro;
inline constexpr Provider<void(float)> OnTrackingRaceDistance;

}  // namespace services::EventManager
