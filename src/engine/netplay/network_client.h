#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/core/handler.h"
#include "engine/net/link.h"
#include "engine/netplay/network_behaviour.h"
#include "engine/netplay/network_outbox.h"
#include "engine/netplay/network_session.h"
#include "engine/netplay/server_clock.h"

namespace engine {

/// A client of an online game. It can connect again after a connection has ended; the objects are then made anew.
class NetworkClient final : public NetworkSession {
public:
    NetworkClient() = default;
    ~NetworkClient() override;

    double Now() const override { return _now; }
    double RoundTripSeconds() const override { return _clock.RoundTripSeconds(); }
    /// Whether this connection has told the time.
    bool KnowsTime() const { return _clock.IsSet(); }
    /// By this machine's own clock.
    double LastMessageTime() const { return _lastMessageTime; }

    Action<> OnConnected;
    /// Also when no connection has come about. The objects are gone by then. The text is the server's reason, if any.
    Action<DisconnectReason, std::string> OnDisconnected;

    /// The server decides by the greeting.
    void Connect(const std::string& host, int port, Bytes greeting = {});
    void Disconnect();
    bool IsConnected() const { return _server && _server->State() == LinkState::Connected; }
    /// Connected, or about to be.
    bool IsActive() const { return _server && _server->State() != LinkState::Disconnected; }
    std::string EndPoint() const { return _server->EndPoint(); }

    /// What to make of the objects of a class that the server spawns. `whenSpawned` runs once the synchronised members
    /// have their values, ahead of their hooks; `whenDespawned` before the copy is destroyed.
    template <std::derived_from<NetworkBehaviour> T>
    void AddTemplate(Weak<T> original, Action<Weak<T>> whenSpawned = {}, Action<Weak<T>> whenDespawned = {}) {
        const NetworkBehaviour& behaviour = *original;
        _templates[NameCode(TypeName(typeid(behaviour)))] = {
            original, [whenSpawned](const Weak<NetworkBehaviour>& copy) { whenSpawned(copy.template As<T>()); },
            [whenDespawned](const Weak<NetworkBehaviour>& copy) { whenDespawned(copy.template As<T>()); }};
    }

    /// Asks for the objects, once their templates are here and the scene can take them.
    void Ready();
    /// Asks for the object that stands for this client.
    void WantPlayer();
    Weak<NetworkBehaviour> Player() const { return _player; }

    template <NetworkMessage M>
    void Send(const M& message, Delivery delivery = Delivery::ReliableOrdered) {
        _outbox.Add(delivery, NetworkPart::Message, Pack(message));
    }
    /// One handler for each type. A message without one is dropped.
    template <NetworkMessage M>
    void Handle(Action<M> handler) {
        _handlers[NameCode(TypeName<M>())] = [handler](NetDataReader& reader) { handler(reader.Get<M>()); };
    }

    /// See `Link::SetConditions`.
    void SetConditions(const NetworkConditions& conditions) { _link.SetConditions(conditions); }
    std::int64_t SentBytes() const { return _link.SentBytes(); }
    std::int64_t ReceivedBytes() const { return _link.ReceivedBytes(); }

private:
    friend class RemoteCall;
    struct Template {
        Weak<NetworkBehaviour> Original;
        std::function<void(const Weak<NetworkBehaviour>&)> WhenSpawned;
        std::function<void(const Weak<NetworkBehaviour>&)> WhenDespawned;
    };

    void Receive() override;
    void Send() override;
    void TakePart(NetworkPart kind, NetDataReader& content);
    void TakeSpawn(NetDataReader& content);
    void TakeChanges(NetDataReader& content);
    void TakeConstants(NetDataReader& content);
    void TakeCall(NetDataReader& content);
    void SetOwned(const Weak<NetworkBehaviour>& object, bool isOwned);
    void Despawn(int netId);
    void DespawnAll();
    Weak<NetworkBehaviour> FindObject(NetDataReader& content) const;

    Link _link;
    Shared<LinkPeer> _server;
    NetworkOutbox _outbox;
    ServerClock _clock;
    double _now = 0;
    double _lastMessageTime = 0;
    double _askTimeAt = 0;
    std::map<std::uint16_t, Template> _templates;
    std::map<std::uint16_t, std::function<void(NetDataReader&)>> _handlers;
    std::map<int, Weak<NetworkBehaviour>> _objects;
    Weak<NetworkBehaviour> _player;
};

}  // namespace engine
