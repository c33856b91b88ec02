#include "spare/multiplayer/server/host_starter.h"

#include "data/records/match/start_up.h"
#include "engine/core/describe.h"
#include "engine/platform/uuid.h"
#include "multiplayer/match/client_network_manager.h"
#include "multiplayer/server/server_network_manager.h"
#include "race/blackboard/game_world.h"
#include "race/vehicle/player.h"
#include "services/race/game_static.h"

namespace multiplayer {

DESCRIBE(HostStarter);

void HostStarter::WhenStarted() {
    const auto seat = New<StartUp::SeatToken>({.NetworkId = Player::Ins()->NetWorkId, .Token = Uuid::New()});
    const auto server = Find<ServerNetworkManager>();
    server->StartServerGame(0, 1, GameWorldBlackboard::GetStoredVehicleList().Count(), {seat});

    GameStatic::Setting()->MatchToken = seat->Token;
    ClientNetworkManager::StartMatchClient("127.0.0.1", server->Port());
    ClientNetworkManager::Instance()->HasLoadedScene = true;
}

}  // namespace multiplayer
