#pragma once

#include "net/layer.h"
#include "services/events/slots.h"

namespace net::LocalDatabaseManager {

/// The device has not taken a data file, mostly since its disk is full.
inline constexpr services::Multicast<> OnSaveRefused;

}  // namespace net::LocalDatabaseManager
