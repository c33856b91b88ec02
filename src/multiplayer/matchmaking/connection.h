#pragma once

#include <optional>
#include <string>

#include "data/packets/mm_utilities.h"
#include "engine/core/global.h"
#include "engine/net/bad_network.h"
#include "engine/net/link.h"
#include "engine/tasks/cancellation.h"
#include "multiplayer/layer.h"

namespace multiplayer {

class ConnectionMeasure;

/// The state of the matchmaking client, for the files of this folder.
struct MatchmakingConnection {
    static MatchmakingConnection& Current() { return Global<MatchmakingConnection>(); }

    bool IsConnected() const { return ServerPeer && ServerPeer->State() == LinkState::Connected; }
    /// The requests and pings of one connection mean nothing on the next.
    void ForgetRequestsAndPings() {
        OnCmdSendConnectionMeasurement = {};
        HasAskedForRoom = false;
        ConnectCancellationTokenSource.Restart();
    }

    std::optional<engine::Link> Client;
    Shared<LinkPeer> ServerPeer;   ///< Set once the server has accepted the connection.
    int Attempts = 0;              ///< How often it has tried to connect. Each attempt ends the one before.
    bool HasRenewedToken = false;  ///< Whether it has done so since it was last connected.
    NetworkConditions Conditions;
    bool HasAskedForRoom = false;  ///< For one or for a search, and has not left since.

    // The regions' pings; see region_ping.h.
    Shared<multiplayer::ConnectionMeasure> ConnectionMeasure;
    bool InitConnectionMeasurement = false;  ///< Whether this connection has reported the pings.
    std::string PublicIpAddress;             ///< The device's address, as the server sees it.
    CancellationSource ConnectCancellationTokenSource;
    Action<> OnCmdSendConnectionMeasurement;  ///< The request that waits for that report.
};

namespace Client_MatchMaking {

void NoteWhetherRoomIsWanted(data::ClientCommand command);

/// Throws `CancelledError` without a connection: a tap may come in the frame between its loss and the notice of that.
template <class... Values>
void Send(data::ClientCommand command, const Values&... values) {
    const auto peer = MatchmakingConnection::Current().ServerPeer;
    if (!peer) throw CancelledError();
    MM_Utilities::Send(*peer, command, values...);
    NoteWhetherRoomIsWanted(command);
}

}  // namespace Client_MatchMaking
}  // namespace multiplayer
