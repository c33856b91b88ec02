#pragma once

#include "services/events/slots.h"

/// What the showroom offers to others while it is open.
namespace services::ShowRoomEventManager {

/// Fetches the friends' showrooms again.
inline constexpr Provider<> UpdateFriend;
/// Fetches the list of visitors again.
inline constexpr Provider<> UpdateVisitorHistory;

}  // namespace services::ShowRoomEventManager
