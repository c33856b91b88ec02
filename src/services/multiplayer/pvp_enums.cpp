#include "services/multiplayer/pvp_enums.h"

#include "engine/core/describe.h"

namespace services {

DESCRIBE_ENUM(PVPSection, Rank, Lobby, LeaderBoard);
DESCRIBE_ENUM(ConnectSeverFailedReason, ServerFull, HasLogin, OldVersion);

}  // namespace services
