#pragma once

#include "net/layer.h"
#include "services/events/slots.h"

/// Whenever the device can't be sure that its player is the server's, it takes over the server's as soon as it can:
/// after a start on the last save, after lost answers, and when another device has played.
namespace net::DataManagerStatic::LostChanges {

/// True when the device begins to take over the server's state for their sake, and false when that ends.
inline constexpr Multicast<bool> OnSettling;
/// The device holds the same as the server again.
inline constexpr Multicast<> OnSettled;

/// In each frame: does so as soon as calls are answered, and no other one is under way.
void SettleWhenPossible();
/// The game is played again after a pause.
void NoteReturn();

/// A race keeps its player until the end. So does the garage's tutorial, whose hands point at what the screens show.
bool IsPlayerKept();

}  // namespace net::DataManagerStatic::LostChanges
