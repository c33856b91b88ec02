/*
 * Sends finished packets to a peer and logs them, and answers two questions about the local
 * network. The templates in the header build the packets and pass them to the `detail` functions.
 */
#include "data/packets/mm_utilities.h"

#include <iostream>
#include <utility>

#include "engine/core/log.h"
#include "engine/platform/local_network.h"

namespace data::MM_Utilities {

void Log(std::string_view message) {
    std::cout << message << '\n';
}

void detail::SendCommand(PacketPeer& peer, ClientCommand command, const NetDataWriter& packet) {
    peer.Send(packet.Data(), Delivery::ReliableOrdered);
    // Reached only when `Send` returns, so a send that throws leaves no such line.
    engine::Log::Info("[Client] To {}: {}", peer.EndPoint(), EnumName(command));
}

void detail::SendCoded(PacketPeer& peer, std::string_view codeName, Delivery delivery,
                       const NetDataWriter& packet) try {
    peer.Send(packet.Data(), delivery);
    engine::Log::Info("[Client] (Obsolete) To {}: {}", peer.EndPoint(), codeName);
} catch (const std::exception&) {
    LogFailure();
}

void detail::LogCodeName(std::string_view codeName) {
    engine::Log::Write(LogLevel::Info, codeName);
}

std::int16_t detail::NarrowCode(std::int64_t code) {
    // Checked before the cast, which would wrap: 40000 would become -25536.
    if (!std::in_range<std::int16_t>(code)) throw RangeError("A message code does not fit into 16 bits");
    return static_cast<std::int16_t>(code);
}

void detail::LogFailure() {
    // Call it only from a catch block, where `current_exception` holds the failure.
    Log(MessageOf(std::current_exception()));
}

bool IsPortInUse(int port) {
    return LocalNetwork::HasTcpListener(port) && LocalNetwork::HasUdpListener(port);
}

std::string GetLocalIp(std::string_view privatePrefix, std::string_view fallback) {
    for (const auto& address : LocalNetwork::HostAddresses()) {
        // The first match in the order of `HostAddresses` wins.
        if (address.find(privatePrefix) != std::string::npos) return address;
    }
    return std::string(fallback);
}

}  // namespace data::MM_Utilities
