#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/net/net_data_reader.h"
#include "engine/net/net_data_writer.h"
#include "engine/net/packet_peer.h"

namespace engine {

/// What the ends of an online game tell each other.
enum class NetworkPart : std::uint8_t {
    // From a client.
    AskTime,
    Ready,
    WantPlayer,
    // From the server.
    Time,
    Spawn,
    Despawn,
    Ownership,
    Changes,
    Constants,
    // From either.
    Call,
    Message,
};

/// Gathers the parts that one end has for another during a frame, and sends them in as few packets as possible.
class NetworkOutbox {
public:
    void Add(Delivery delivery, NetworkPart kind, const NetDataWriter& content);
    void SendTo(PacketPeer& peer);

    /// Takes a packet apart. Throws `FormatError` when it is not made of whole parts.
    static void Open(const Bytes& packet, const std::function<void(NetworkPart, NetDataReader)>& take);

private:
    struct Batch {
        Delivery Way;
        Bytes Packet;
    };
    std::vector<Batch> _batches;
};

}  // namespace engine
