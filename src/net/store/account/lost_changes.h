#pragma once

#include "net/layer.h"
#include "services/events/slots.h"

/// Changes that the server may have made although every answer was lost. Until the device knows, its player may differ
/// from the server's.
namespace net::DataManagerStatic::LostChanges {

/// True when the device begins to take over the server's state for their sake, and false when that ends.
inline constexpr Multicast<bool> OnSettling;
/// The device holds the same as the server again.
inline constexpr Multicast<> OnSettled;

/// In each frame: does so as soon as calls are answered again, and no other one is under way.
void SettleWhenPossible();

}  // namespace net::DataManagerStatic::LostChanges
