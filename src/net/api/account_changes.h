#pragma once

#include <cstdint>
#include <string>

#include "net/layer.h"

/// Whether the device knows of every change to its account. The server counts them, and says with each reply how many
/// there were before the call and after it; a repeated call gets the counts of its first reply. A gap means that
/// something has changed without the device: another one has played, or the server has gone back to an earlier day.
/// Main thread only.
namespace net::ApiManager::AccountChanges {

/// The count up to which the device knows them all. A call remembers it from before its first byte was sent.
std::int64_t KnownCount();
/// A reply has come with both counts, as "41-42". A server may leave them out; then there is never a gap. `isPlayer`
/// when the reply brings the player's whole state. False when the device knows of later changes already.
bool Note(const std::string& counts, std::int64_t knownBefore, bool isPlayer);
bool HasGap();
/// The store has taken over the player's state that came last.
void CatchUp();

/// Whether the server tells the counts, and has not done so for that long.
bool IsNewsOlderThan(float seconds);

}  // namespace net::ApiManager::AccountChanges
