#pragma once

#include "engine/netplay/remote_call.h"
#include "engine/netplay/synced.h"
#include "multiplayer/layer.h"

namespace multiplayer {

/// Stands for one client of a match, and says which car it drives.
class ClientConnection : public NetworkBehaviour {
public:
    DESCRIBED(ClientConnection);

    /// A car's index in the race's list of cars; -1 until the client has announced it.
    SyncedVariable<std::int8_t> NetWorkId{this, -1, &ClientConnection::HookNetworkId};

    /// Asks the client which car it drives.
    ClientCall<> RpcNetworkId{this, &ClientConnection::Announce};
    ServerCall<std::int8_t> CmdNetworkId{this, &ClientConnection::SetNetworkId};

    /// On the server: whether a connection may drive a car. The first announcement stands.
    Handler<bool(const Shared<NetworkConnection>& connection, int networkId)> IsSeatOf;

private:
    void Announce();
    void SetNetworkId(std::int8_t id);
    void HookNetworkId(std::int8_t old, std::int8_t now);
};

}  // namespace multiplayer
