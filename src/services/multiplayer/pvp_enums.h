#pragma once

#include "engine/core/described.h"
#include "services/layer.h"

namespace services {

/// The tabs of the PvP menu.
enum class PVPSection { Rank, Lobby, LeaderBoard };
DESCRIBED_ENUM(PVPSection);

/// Why the matchmaking server refused a connection. `HasLogin`: the account is connected elsewhere.
enum class ConnectSeverFailedReason { ServerFull = 1, HasLogin = 2, OldVersion = 3 };
DESCRIBED_ENUM(ConnectSeverFailedReason);

}  // namespace services
