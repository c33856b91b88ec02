#pragma once

#include <string_view>

#include "data/rules/change.h"
#include "engine/tasks/task.h"
#include "net/layer.h"

namespace net::DataManagerStatic {

/// Tells the counters and the reports of one payment. `action` is the route that has caused it. With `waits`, a counter
/// shows it after the flying reward.
void Announce(const Rules::Change::Payment& payment, const String& action, bool waits);

/// Tells everyone what a write has done to the player: the counters, the missions, the garage, the collection, the
/// showroom and the reports.
void Announce(const Rules::Change& change, const String& action);

/// Takes over all that the server has of the player, as at a start. For an answer that does not fit the device's state.
Task<> CatchUpWithServer();
/// Something that the server has of the player has not come, or was old. The device takes over all of it a little
/// later, and tells the screens even if the player is the same. A server that never gives it is asked less and less
/// often, unless the player itself `isInDoubt`.
void NoteIncomplete(bool isInDoubt = true);

}  // namespace net::DataManagerStatic
