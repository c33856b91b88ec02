#include "engine/netplay/network_outbox.h"

#include <algorithm>
#include <utility>

#include "engine/netplay/net_value.h"

namespace engine {
namespace {

/// What surely fits into one datagram. An unreliable packet must, or it would be as slow as a reliable one.
constexpr std::size_t MaxBatchBytes = 1100;

}  // namespace

void NetworkOutbox::Add(Delivery delivery, NetworkPart kind, const NetDataWriter& content) {
    NetDataWriter part;
    NetValue::PutCompact(part, static_cast<std::uint32_t>(content.Data().size()));
    part.PutAll(kind, content.Data());

    const auto batch =
        std::find_if(_batches.rbegin(), _batches.rend(), [&](const Batch& each) { return each.Way == delivery; });
    if (batch != _batches.rend() && batch->Packet.size() + part.Data().size() <= MaxBatchBytes) {
        batch->Packet.insert(batch->Packet.end(), part.Data().begin(), part.Data().end());
    } else {
        _batches.push_back({delivery, part.Data()});
    }
}

void NetworkOutbox::SendTo(PacketPeer& peer) {
    // Also what cannot be sent is gone, or it would be in the way of all that follows.
    for (const auto& batch : std::exchange(_batches, {})) peer.Send(batch.Packet, batch.Way);
}

void NetworkOutbox::Open(const Bytes& packet, const std::function<void(NetworkPart, NetDataReader)>& take) {
    for (NetDataReader reader(packet); reader.AvailableBytes() > 0;) {
        const auto size = NetValue::GetCompact(reader);
        const auto kind = reader.Get<NetworkPart>();
        take(kind, NetDataReader(reader.GetBytes(size)));
    }
}

}  // namespace engine
