#pragma once

#include <memory>
#include <vector>

#include "engine/scene/component.h"

namespace engine {

class NetworkClient;
class NetworkConnection;
class NetworkServer;
class RemoteCall;
class SyncedMember;

/// An object of an online game that exists on the server and, as a copy, on every client. One client at a time may own
/// it. What it keeps alike and what the ends call on each other are members that name their host, and are declared
/// nowhere else:
///
///     class Lantern : public NetworkBehaviour {
///     public:
///         DESCRIBED(Lantern);
///
///         SyncedVariable<bool> IsLit{this, false, &Lantern::ShowLight};  // Set on the server, seen by all.
///         ServerCall<bool> Switch{this, &Lantern::ServeSwitch};          // Called by the owner, runs on the server.
///         ClientCall<int> Flash{this, &Lantern::ShowFlashes};            // Called on the server, runs on the clients.
///     };
///
/// Its template on each client is told to `NetworkClient::AddTemplate`.
class NetworkBehaviour : public Component {
public:
    DESCRIBED(NetworkBehaviour);

    /// The object's number on every machine; 0 while it is not spawned.
    int NetId() const { return _netId; }
    bool IsOnServer() const { return _server != nullptr; }
    bool IsOnClient() const { return _client != nullptr; }

    /// On a client: whether it is this one that owns the object.
    bool IsOwned() const { return _isOwned; }
    /// On the server: absent when nobody owns the object.
    Shared<NetworkConnection> Owner() const { return Shared(_owner.lock()); }

protected:
    // On the client that becomes the owner, or no longer is. At a spawn, this comes after the variables' hooks.
    virtual void WhenOwnershipGained() {}
    virtual void WhenOwnershipLost() {}

private:
    friend class NetworkClient;
    friend class NetworkServer;
    friend class RemoteCall;
    friend class SyncedMember;

    std::vector<SyncedMember*> _members;  ///< Parts of this object, as the calls are.
    std::vector<RemoteCall*> _calls;
    NetworkServer* _server = nullptr;  ///< The server or the client on which it is spawned, which lives longer.
    NetworkClient* _client = nullptr;
    std::weak_ptr<NetworkConnection> _owner;
    int _netId = 0;
    std::uint16_t _round = 0;  ///< On a client: the round of the newest constant changes.
    bool _isSettling = false;  ///< On the server: the last constant changes have only been sent unreliably.
    bool _isOwned = false;
};

}  // namespace engine
