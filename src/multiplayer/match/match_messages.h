#pragma once

#include "engine/netplay/net_value.h"
#include "multiplayer/match/tick.h"

// What the match server and its clients tell each other apart from the cars.

namespace multiplayer {

/// To all clients: the race starts.
struct AllReadyMessage {
    void Serialize(NetDataWriter&) const {}
    void Deserialize(NetDataReader&) {}
};

/// To a client that joins a running race: catch up from that tick.
struct RequestSyncMessage {
    void Serialize(NetDataWriter& writer) const { writer.Put(StartPauseTick); }
    void Deserialize(NetDataReader& reader) { reader.Read(StartPauseTick); }

    Tick StartPauseTick;
};

/// From a client: it has caught up.
struct SyncCompleteMessage {
    void Serialize(NetDataWriter&) const {}
    void Deserialize(NetDataReader&) {}
};

/// From a client: it is in, and knows its car.
struct OnClientSetNetworkIdMessage {
    void Serialize(NetDataWriter& writer) const { NetValue::Put(writer, NetworkId); }
    void Deserialize(NetDataReader& reader) { NetValue::Read(reader, NetworkId); }

    int NetworkId = -1;
};

}  // namespace multiplayer
