#pragma once

#include "services/events/slots.h"

/// Connection.
namespace services::EventManager {

inline constexpr Multicast<> OnConnectionError;

}  // namespace services::EventManager
