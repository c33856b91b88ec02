#pragma once

#include <map>
#include <string>

#include "tests/driver/conductor.h"

namespace driver {

/// A player's game prints this when it has lost the matchmaking server.
inline constexpr std::string_view HasBeenCutOff = "has been thrown out of online play";

/// Starts a server with three or four players, who do for so long what players do with each other, by the conductor's
/// seed: rooms, invitations, friends, chat, market, ranked searches and races, often several in the same moment. Now
/// and then one loses the line, hangs, sleeps or dies. At each rest all games have to tell one truth, the server's, and
/// nobody may be stuck. Returns how often they have done what. A `Failure` ends with the last of it, and with the
/// command that repeats the run.
std::map<std::string, int> PlayCrowd(Conductor& conductor, double seconds);

}  // namespace driver
