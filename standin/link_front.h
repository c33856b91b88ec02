#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "common/time/pace.h"
#include "engine/net/link.h"
#include "standin/layer.h"

namespace standin {

/// What players stay connected to while they play, such as chat. It sends by the peers that it has accepted.
class LinkService {
public:
    virtual ~LinkService() = default;

    /// False when the greeting means another service. Otherwise this one accepts the peer, or refuses it.
    virtual bool Greet(const Shared<LinkPeer>& peer, const Bytes& greeting) = 0;
    /// An `Error`, as from a packet that does not decode, is logged, and the packet counts for nothing.
    virtual void Receive(const Shared<LinkPeer>& peer, const Bytes& packet) = 0;
    /// An accepted peer has gone, whoever ended it.
    virtual void Leave(const Shared<LinkPeer>& peer) = 0;
    /// Many times a second, for what happens by the clock.
    virtual void Update() {}
};

/// Without the port.
std::string AddressOf(const LinkPeer& peer);

/// The server's UDP port, which its services share. What one peer sends beyond any need counts for nothing, so that the
/// others get their turn.
class LinkFront {
public:
    static constexpr int MostPeers = 1000;

    /// Throws `IoError` when the port cannot be had.
    LinkFront(const std::string& host, int port);

    void Add(std::unique_ptr<LinkService> service) { _services.push_back(std::move(service)); }
    int Port() const { return _link.Port(); }
    bool HasPeers() const { return !_serving.empty(); }

    /// Handles what has arrived, without waiting. An address from which much comes has the rest handled by later calls.
    void Serve();

private:
    void HandleGuarded(const LinkEvent& event);
    void Handle(const LinkEvent& event);

    struct Served {
        LinkService* Service;
        Pace Packets{100, 5};
    };

    Link _link;
    std::vector<std::unique_ptr<LinkService>> _services;
    std::map<int, Served> _serving;   ///< By the id of the accepted peer.
    std::vector<LinkEvent> _waiting;  ///< Those of addresses that have had their turn. The oldest comes first.
};

}  // namespace standin
