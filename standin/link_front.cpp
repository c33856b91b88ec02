#include "standin/link_front.h"

#include <algorithm>

#include "engine/core/log.h"

namespace standin {
namespace {

constexpr std::size_t MostPacketBytes = 256 << 10;

// Of the packets from one address. Others would have to wait for a crowd of accounts there, and so would all calls.
constexpr int MostAtOnce = 10;
/// So many small ones may wait, as when a whole town comes back at once, but only a few large ones.
constexpr std::size_t MostWaiting = 5000;
constexpr std::size_t SmallBytes = 400;

}  // namespace

std::string AddressOf(const LinkPeer& peer) {
    const auto endPoint = peer.EndPoint();
    return endPoint.substr(0, endPoint.rfind(':'));
}

LinkFront::LinkFront(const std::string& host, int port)
    : _link({.Host = host, .Port = port, .MaxPeers = MostPeers, .MaxPacketBytes = MostPacketBytes}) {}

void LinkFront::Serve() {
    std::map<std::string, int> turns;  // By address.
    const auto take = [&](LinkEvent event) {
        const bool canWait = event.Type == LinkEvent::Received || event.Type == LinkEvent::Disconnected;
        const int turn = canWait ? ++turns[AddressOf(*event.Peer)] : 0;
        if (turn <= MostAtOnce) return HandleGuarded(event);
        const bool hasRoom = turn * std::max(event.Data.size(), SmallBytes) <= MostWaiting * SmallBytes;
        if (hasRoom || event.Type == LinkEvent::Disconnected) _waiting.push_back(std::move(event));
    };

    _link.Service();
    for (auto& event : std::exchange(_waiting, {})) take(std::move(event));
    while (auto event = _link.Poll()) {
        if (event->Type == LinkEvent::Received) {
            const auto sender = _serving.find(event->Peer->Id());
            if (sender == _serving.end() || !sender->second.Packets.Allows()) continue;
        }
        take(std::move(*event));
    }
    for (const auto& service : _services) Guarded("A service", [&] { service->Update(); });
}

void LinkFront::HandleGuarded(const LinkEvent& event) {
    try {
        Handle(event);
    } catch (const Error& error) {
        Log::Warning("A packet from {} is dropped: {}", event.Peer ? event.Peer->EndPoint() : "", error.what());
    } catch (const std::exception&) {
        Log::Exception("A packet");
    }
}

void LinkFront::Handle(const LinkEvent& event) {
    if (event.Type == LinkEvent::NetworkError) return Log::Warning("The UDP port: {}", event.Text);

    if (event.Type == LinkEvent::Requested) {
        for (const auto& service : _services) {
            if (!service->Greet(event.Peer, event.Data)) continue;
            if (event.Peer->State() == LinkState::Connected) _serving.insert({event.Peer->Id(), {service.get()}});
            break;
        }
        return;
    }

    const auto found = _serving.find(event.Peer->Id());
    if (found == _serving.end()) return;
    auto* const service = found->second.Service;
    if (event.Type == LinkEvent::Received) service->Receive(event.Peer, event.Data);
    if (event.Type == LinkEvent::Disconnected) {
        _serving.erase(found);
        service->Leave(event.Peer);
    }
}

}  // namespace standin
