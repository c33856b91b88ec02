#pragma once

#include <memory>
#include <string>

#include <enet/enet.h>

namespace test {

/// Connections to a link, from an address of their own, that never say who they are, or only give an empty greeting.
class SilentCrowd {
public:
    SilentCrowd(int port, std::size_t count, bool greets = false)
        : _count(count), _greets(greets), _server{.host = 0, .port = static_cast<enet_uint16>(port)} {
        enet_address_set_host_ip(&_server, "127.0.0.1");
        ENetAddress own{};
        enet_address_set_host_ip(&own, "127.0.0.2");
        _host.reset(enet_host_create(&own, count, Channels, 0, 0));
    }

    /// Comes again where it has been sent away.
    void Push() {
        while (_host->connectedPeers < _count && enet_host_connect(_host.get(), &_server, Channels, 0)) continue;
        ENetEvent event{};
        while (enet_host_service(_host.get(), &event, 0) > 0) {
            if (event.type == ENET_EVENT_TYPE_RECEIVE) enet_packet_destroy(event.packet);
            constexpr std::uint8_t greeting = 0;
            if (_greets && event.type == ENET_EVENT_TYPE_CONNECT)
                enet_peer_send(event.peer, Channels - 1, enet_packet_create(&greeting, 1, ENET_PACKET_FLAG_RELIABLE));
        }
    }

private:
    static constexpr std::size_t Channels = 4;
    struct Closer {
        void operator()(ENetHost* host) const { enet_host_destroy(host); }
    };

    const std::size_t _count;
    const bool _greets;
    ENetAddress _server;
    std::unique_ptr<ENetHost, Closer> _host;
};

}  // namespace test
