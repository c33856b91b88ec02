#pragma once

#include "data/records/enums/progression_enums.h"
#include "engine/core/asset.h"
#include "engine/core/string.h"
#include "services/layer.h"

namespace services {

/// A region of match servers.
enum class MultiplayerServer { None, US, DE, SG };
DESCRIBED_ENUM(MultiplayerServer);

/// The parameters of the next race. Reach them through `GameStatic`.
class GameSetting : public Asset {
public:
    DESCRIBED(GameSetting);

    GameMode Network = GameMode::PvE;
    ModePlay Mode = ModePlay::Standard;
    String MapName;           ///< The key of the map's scene.
    String Layout;            ///< The key of the scene that is loaded over it.
    int PlayerVehicleId = 0;  ///< The player's place in the race's list of cars.
    int LapCount = 1;
    String BrainSet;
    String BotBehaviourProfile;

    // These three start as the deployment's settings of the same names.
    String MatchmakerAddress;
    int MatchmakerPort = 0;
    String MatchmakerKey;

    String MirrorAddress;  ///< The match server of the current online race.
    int MirrorPort = 0;
    MultiplayerServer PriorityServer = MultiplayerServer::None;
};

}  // namespace services
