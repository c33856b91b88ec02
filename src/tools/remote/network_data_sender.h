#pragma once

#include <cstdint>
#include <string_view>

#include "engine/net/packet_peer.h"
#include "race/session/preparation/vehicle_information.h"
#include "tools/layer.h"

namespace tools {

/// The first byte of every message to the target.
enum class RemoteCommand : std::uint8_t { Replay, MatchStats, ChangeConnectionData };

namespace NetworkDataSender {

void SendReplay(PacketPeer& peer);
/// Five floats: the car's speed, acceleration and nitro.
void SendMatchStats(PacketPeer& peer, const VehicleInformation& vehicleInfo);
void SendChangeConnectionData(PacketPeer& peer, std::string_view ip, int port, std::string_view key);

}  // namespace NetworkDataSender
}  // namespace tools
