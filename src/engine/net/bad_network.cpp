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
        PassOn(next.mapped().IsToServer, next.mapped().Data);
    }
}

void BadNetwork::PassOn(bool isToServer, const Bytes& data) {
    if (isToServer) {
        _serverSide.Send(_server, data);
    } else {
        _clientSide.Send(_client, data);
    }
}

void BadNetwork::CarryAll() {
    Carry(std::numeric_limits<double>::infinity());
}

void BadNetwork::TakeIn(double now, UdpSocket& from, bool isToServer) {
    while (const auto sender = from.ReceiveInto(_latest)) {
        // A server that has gone may have left its port to one of the two, and this would talk to itself for ever.
        if (sender == _self) continue;
        if (isToServer) {
            _client = *sender;
        } else if (sender != _server) {
            continue;
        }
        if (_conditions.IsBlackout || _random.NextDouble() < _conditions.LossShare) continue;
        const double delay = _conditions.DelaySeconds + _random.NextDouble() * _conditions.JitterSeconds;
        if (delay == 0 && _underWay.empty()) {
            PassOn(isToServer, _latest);  // A good network costs no memory.
        } else {
            _underWay.emplace(now + delay, Transit{isToServer, _latest});
        }
    }
}

}  // namespace engine
