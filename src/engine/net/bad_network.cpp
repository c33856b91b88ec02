#include "engine/net/bad_network.h"

#include <limits>

namespace engine {

UdpAddress BadNetwork::ClientSide() const {
    return *UdpAddress::Read("127.0.0.1", _clientSide.Port());
}

void BadNetwork::Carry(double now) {
    TakeIn(now, _clientSide, true);
    TakeIn(now, _serverSide, false);
    while (!_underWay.empty() && _underWay.begin()->first <= now) {
        const auto next = _underWay.extract(_underWay.begin());
        const auto& [isToServer, data] = next.mapped();
        if (isToServer) {
            _serverSide.Send(_server, data);
        } else {
            _clientSide.Send(_client, data);
        }
    }
}

void BadNetwork::CarryAll() {
    Carry(std::numeric_limits<double>::infinity());
}

void BadNetwork::TakeIn(double now, UdpSocket& from, bool isToServer) {
    while (auto datagram = from.Receive()) {
        if (isToServer) {
            _client = datagram->From;
        } else if (datagram->From != _server) {
            continue;
        }
        if (_conditions.IsBlackout || _random.NextDouble() < _conditions.LossShare) continue;
        const double delay = _conditions.DelaySeconds + _random.NextDouble() * _conditions.JitterSeconds;
        _underWay.emplace(now + delay, Transit{isToServer, std::move(datagram->Data)});
    }
}

}  // namespace engine
