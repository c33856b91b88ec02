#pragma once

#include <map>

#include "engine/math/random.h"
#include "engine/net/udp_socket.h"

namespace engine {

/// What happens to each datagram, in either direction.
struct NetworkConditions {
    double DelaySeconds = 0;
    double JitterSeconds = 0;  ///< A further delay of up to this, drawn for each, so that they may change places.
    double LossShare = 0;      ///< From 0 to 1.
    bool IsBlackout = false;   ///< Nothing gets through.

    bool operator==(const NetworkConditions&) const = default;
};

/// Global state, for all connections of clients. An `EchoPing` heeds only a blackout.
struct ConditionsOfAll {
    NetworkConditions Now;
    bool AreSet = false;
};

/// Carries datagrams between one client and its server as a bad network would. The client talks to a loopback port of
/// this in place of the server's.
class BadNetwork {
public:
    BadNetwork(const UdpAddress& server, std::uint64_t seed) : _server(server), _random(seed) {}

    UdpAddress ClientSide() const;
    void SetConditions(const NetworkConditions& conditions) { _conditions = conditions; }

    /// Takes in what has come, and passes on what is due by `now`, in seconds of any steady clock.
    void Carry(double now);
    /// Passes on all that is still under way, for an end that is about to close.
    void CarryAll();

private:
    struct Transit {
        bool IsToServer;
        Bytes Data;
    };

    void TakeIn(double now, UdpSocket& from, bool isToServer);
    void PassOn(bool isToServer, const Bytes& data);

    UdpSocket _clientSide{*UdpAddress::Read("127.0.0.1", 0)};
    UdpSocket _serverSide;
    const UdpAddress _self = *UdpAddress::Read("127.0.0.1", _serverSide.Port());
    UdpAddress _client;  ///< Whoever has sent to the client's side last.
    UdpAddress _server;
    NetworkConditions _conditions;
    RandomGenerator _random;
    std::multimap<double, Transit> _underWay;  ///< By the time at which each is due.
    Bytes _latest;
};

}  // namespace engine
