#pragma once

#include "engine/core/date_time.h"
#include "services/events/slots.h"

/// Clock.
namespace services::EventManager {

/// The server's time; see `RequestResponeHandler`.
inline constexpr Provider<DateTime()> GetUtcNow;

}  // namespace services::EventManager
