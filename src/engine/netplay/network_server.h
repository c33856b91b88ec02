#pragma once

#include <functional>
#include <map>
#include <vector>

#include "engine/core/handler.h"
#include "engine/netplay/network_behaviour.h"
#include "engine/netplay/network_connection.h"
#include "engine/netplay/network_session.h"

namespace engine {

/// The server of an online game. It decides who connects, spawns the objects and says who owns them. What a client
/// sends for an object of another's is ignored, and a client that floods the server or sends nonsense is disconnected.
///
/// In a handler of a message or a `ServerCall`, throw `RangeError` for a value that no honest client sends: the message
/// is dropped, and a client that goes on like that is disconnected.
class NetworkServer final : public NetworkSession {
public:
    using Connection = Shared<NetworkConnection>;

    /// At the local address `host`, by default all. Throws `IoError` when the port cannot be had.
    explicit NetworkServer(int port, const std::string& host = {});
    ~NetworkServer() override;

    int Port() const { return _link.Port(); }
    double Now() const override;
    double RoundTripSeconds() const override { return 0; }

    /// Whether a client with this greeting may connect. Without a handler everyone may.
    Handler<bool(const Bytes& greeting)> Admits;
    Action<Connection> OnConnected;
    /// The connection no longer counts among `Connections`, and owns nothing any more.
    Action<Connection> OnDisconnected;
    /// A client is ready for its player's object; see `SetPlayer`.
    Action<Connection> OnPlayerWanted;

    const std::vector<Connection>& Connections() const { return _connections; }

    /// Makes the object appear on every client, until it is destroyed here.
    void Spawn(Weak<NetworkBehaviour> object, Connection owner = {});
    /// Takes the object from its owner and gives it to another client, or to none.
    void SetOwner(Weak<NetworkBehaviour> object, Connection owner);
    /// Spawns the object as the one that stands for a client, in place of an earlier one, and gives it to that client.
    void SetPlayer(Connection connection, Weak<NetworkBehaviour> object);

    template <NetworkMessage M>
    void SendTo(const Connection& connection, const M& message) {
        Post(connection, Delivery::ReliableOrdered, NetworkPart::Message, Pack(message));
    }
    template <NetworkMessage M>
    void SendToAll(const M& message) {
        for (const auto& connection : _connections) SendTo(connection, message);
    }
    template <NetworkMessage M>
    void Handle(Action<Connection, M> handler) {
        _handlers[NameCode(TypeName<M>())] = [handler](const Connection& sender, NetDataReader& reader) {
            handler(sender, reader.Get<M>());
        };
    }

    std::int64_t SentBytes() const { return _link.SentBytes(); }
    std::int64_t ReceivedBytes() const { return _link.ReceivedBytes(); }

private:
    friend class RemoteCall;

    void Receive() override;
    void Send() override;
    void TakePacket(const Connection& sender, const Bytes& packet);
    /// Ends the connection of a client that has sent too much lately.
    static void Charge(const Connection& sender, double bytes);
    void TakePart(const Connection& sender, NetworkPart kind, NetDataReader& content);
    void TakeCall(const Connection& sender, NetDataReader& content);
    void Drop(const Connection& connection);
    Connection Find(const Shared<LinkPeer>& peer) const;

    void ShowObjects(const Connection& connection);
    void Announce(const Connection& connection, const NetworkBehaviour& object);
    void SendChanges(NetworkBehaviour& object);
    static void Post(const Connection& connection, Delivery delivery, NetworkPart kind, const NetDataWriter& content) {
        connection->_outbox.Add(delivery, kind, content);
    }
    void SendToViewers(Delivery delivery, NetworkPart kind, const NetDataWriter& content,
                       const Connection& except = {});

    Link _link;
    double _startedAt;
    double _changesDueAt = 0;
    std::vector<Connection> _connections;
    std::map<int, Weak<NetworkBehaviour>> _objects;
    std::map<std::uint16_t, std::function<void(const Connection&, NetDataReader&)>> _handlers;
    int _lastNetId = 0;
    std::uint16_t _round = 0;
};

}  // namespace engine
