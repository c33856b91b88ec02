#pragma once

#include <string>

#include "engine/core/tracked.h"
#include "engine/core/weak.h"
#include "engine/net/link.h"
#include "engine/netplay/network_outbox.h"

namespace engine {

class NetworkBehaviour;

/// A client, as the server sees it.
class NetworkConnection : public Tracked {
public:
    NetworkConnection(Shared<LinkPeer> peer, Bytes greeting) : _peer(std::move(peer)), _greeting(std::move(greeting)) {}

    int Id() const { return _peer->Id(); }
    std::string EndPoint() const { return _peer->EndPoint(); }
    bool IsConnected() const { return _peer->State() == LinkState::Connected; }
    /// What it gave when it asked to connect.
    const Bytes& Greeting() const { return _greeting; }
    double RoundTripSeconds() const { return _peer->RoundTripSeconds(); }
    /// In the server's time.
    double LastMessageTime() const { return _lastMessageTime; }
    /// The object that `NetworkServer::SetPlayer` has given it.
    Weak<NetworkBehaviour> Player() const { return _player; }

    void Disconnect(std::string_view text = {}) { _peer->Disconnect(text); }

private:
    friend class NetworkServer;

    Shared<LinkPeer> _peer;
    Bytes _greeting;
    NetworkOutbox _outbox;
    Weak<NetworkBehaviour> _player;
    double _lastMessageTime = 0;
    double _recentBytes = 0;  ///< What it has sent, less what it may send in the time since.
    int _offences = 0;
    bool _hasObjects = false;
};

}  // namespace engine
