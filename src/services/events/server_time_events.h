#pragma once

#include "engine/core/date_time.h"
#include "services/events/slots.h"

/// Server time and mail badge.
namespace services::EventManager {

inline constexpr Provider<> RequestCurrentTimeFromChatServer;
/// Right after the server clock has been set.
inline constexpr Multicast<DateTime> ReceiveCurrentTimeFromChatServer;
inline constexpr Provider<> InitializeMailBoxNotificationAction;

}  // namespace services::EventManager
