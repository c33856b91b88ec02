#pragma once

#include "data/packets/client_remote.h"
#include "engine/net/net_data_reader.h"
#include "multiplayer/layer.h"

namespace multiplayer::Client_MatchMaking {

/// Applies a message of the matchmaking server to the current room, and tells the screens. Throws when it makes no
/// sense, which ends the connection.
void HandleMessage(ClientRemote code, NetDataReader& reader);

}  // namespace multiplayer::Client_MatchMaking
