#pragma once

#include "engine/core/asset.h"
#include "services/race/race_parameters.h"

namespace services {

/// A region of match servers.
enum class MultiplayerServer { None, US, DE, SG };
DESCRIBED_ENUM(MultiplayerServer);

/// The parameters of the race, and where the online servers are. Reach them through `GameStatic`.
class GameSetting : public Asset, public RaceParameters {
public:
    DESCRIBED(GameSetting);

    // These three start as the deployment's settings of the same names.
    String MatchmakerAddress;
    int MatchmakerPort = 0;
    String MatchmakerKey;

    MultiplayerServer PriorityServer = MultiplayerServer::None;
};

}  // namespace services
