/*
 * Packs each command of the remote control and its values into one packet for the given peer,
 * delivered reliably and in order.
 */
#include "tools/remote/network_data_sender.h"

#include "engine/net/net_data_writer.h"

namespace tools::NetworkDataSender {
namespace {

// The command goes first, so that the target can tell what follows. The values carry no names, so
// their order and types here must match what the target reads.
template <class... Values>
void Send(PacketPeer& peer, RemoteCommand command, const Values&... values) {
    NetDataWriter writer;
    writer.PutAll(command, values...);
    peer.Send(writer.Data(), Delivery::ReliableOrdered);
}

}  // namespace

void SendReplay(PacketPeer& peer) {
    Send(peer, RemoteCommand::Replay);
}

void SendMatchStats(PacketPeer& peer, const VehicleInformation& vehicleInfo) {
    Send(peer, RemoteCommand::MatchStats, vehicleInfo.MaxSpeed, vehicleInfo.MaxAcceleration, vehicleInfo.NitroDuration,
         vehicleInfo.NitroMaxSpeedScale, vehicleInfo.NitroMaxAccelScale);
}

void SendChangeConnectionData(PacketPeer& peer, std::string_view ip, int port, std::string_view key) {
    // The explicit type fixes the port at 32 bits in the packet.
    Send(peer, RemoteCommand::ChangeConnectionData, ip, std::int32_t{port}, key);
}

}  // namespace tools::NetworkDataSender
