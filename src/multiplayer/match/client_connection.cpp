#include "multiplayer/match/client_connection.h"

#include "engine/core/describe.h"
#include "multiplayer/match/client_network_manager.h"
#include "multiplayer/match/match_messages.h"
#include "race/vehicle/player.h"

namespace multiplayer {

DESCRIBE(ClientConnection);

void ClientConnection::Announce() {
    CmdNetworkId(static_cast<std::int8_t>(Player::Ins()->NetWorkId));
}

void ClientConnection::SetNetworkId(std::int8_t id) {
    if (NetWorkId == id) return;
    if (NetWorkId != std::int8_t{-1} || !IsSeatOf(Owner(), id)) throw RangeError("The car is another player's");
    NetWorkId = id;
}

void ClientConnection::HookNetworkId(std::int8_t, std::int8_t now) {
    if (const auto manager = ClientNetworkManager::Instance(); manager && manager->IsPlayer(this)) {
        manager->Send(OnClientSetNetworkIdMessage{.NetworkId = now});
    }
}

}  // namespace multiplayer
