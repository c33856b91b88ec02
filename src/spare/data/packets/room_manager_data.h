#pragma once

#include "data/layer.h"
#include "engine/core/list.h"
#include "engine/core/shared.h"
#include "engine/net/packet_peer.h"

namespace data {

/// One room manager of the matchmaking server.
struct RoomManagerData {
    void AddRoomPeer(const Shared<PacketPeer>& peer) { roomPeer.Add(peer); }
    void RemoveRoomPeer(const Shared<PacketPeer>& peer) { roomPeer.Remove(peer); }
    bool AllowCreateRoom(int maxRoomInRoomManager) const { return roomPeer.Count() < maxRoomInRoomManager; }

    List<Shared<PacketPeer>> roomPeer = List<Shared<PacketPeer>>::New();  ///< One for each room.
};

}  // namespace data
