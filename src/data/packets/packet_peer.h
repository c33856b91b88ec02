#pragma once

#include <cstdint>
#include <span>
#include <string>

#include "data/layer.h"
#include "engine/core/list.h"
#include "engine/core/shared.h"

namespace data {

enum class Delivery { ReliableOrdered, ReliableUnordered, Unreliable };

/// The far end of a link, as the framing of packets needs it.
class PacketPeer {
public:
    virtual ~PacketPeer() = default;

    virtual void Send(std::span<const std::uint8_t> packet, Delivery delivery) = 0;
    /// Its address and port, for the log.
    virtual std::string EndPoint() const = 0;
};

/// One room manager of the matchmaking server.
struct RoomManagerData {
    void AddRoomPeer(const Shared<PacketPeer>& peer) { roomPeer.Add(peer); }
    void RemoveRoomPeer(const Shared<PacketPeer>& peer) { roomPeer.Remove(peer); }
    bool AllowCreateRoom(int maxRoomInRoomManager) const { return roomPeer.Count() < maxRoomInRoomManager; }

    List<Shared<PacketPeer>> roomPeer = List<Shared<PacketPeer>>::New();  ///< One for each room.
};

}  // namespace data
