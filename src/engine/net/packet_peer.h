#pragma once

#include <cstdint>
#include <span>
#include <string>

namespace engine {

/// What may happen to a packet on its way. Reliable ones arrive once, or the connection ends.
enum class Delivery { ReliableOrdered, ReliableUnordered, Unreliable };

/// The far end of a connection, as whoever only sends to it sees it.
class PacketPeer {
public:
    virtual ~PacketPeer() = default;

    virtual void Send(std::span<const std::uint8_t> packet, Delivery delivery) = 0;
    /// Its address and port, for the log.
    virtual std::string EndPoint() const = 0;
};

}  // namespace engine
