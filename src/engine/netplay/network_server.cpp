#include "engine/netplay/network_server.h"

#include <algorithm>
#include <utility>

#include "engine/core/log.h"
#include "engine/net/net_clock.h"
#include "engine/netplay/net_value.h"
#include "engine/netplay/remote_call.h"
#include "engine/netplay/spawn_message.h"
#include "engine/netplay/synced.h"
#include "engine/scene/transform.h"

namespace engine {
namespace {

constexpr double SecondsBetweenChanges = 1.0 / 30;
constexpr int MaxConnections = 32;
constexpr std::size_t MaxPacketBytesFromClient = 16 * 1024;

/// A client that drives every car of a race sends a quarter of this.
constexpr double MaxBytesPerSecond = 64 * 1024;
constexpr double MaxBurstBytes = 4 * MaxBytesPerSecond;
/// A message counts as so much, for what it has the server do. An honest client sends a few in a race.
constexpr double MessageBytes = 1024;
constexpr int MaxOffences = 50;

}  // namespace

NetworkServer::NetworkServer(int port, const std::string& host)
    : _link({.Host = host, .Port = port, .MaxPeers = MaxConnections, .MaxPacketBytes = MaxPacketBytesFromClient}),
      _startedAt(NetClockSeconds()) {}

NetworkServer::~NetworkServer() {
    for (const auto& [id, object] : _objects) {
        if (object) object->_server = nullptr;
    }
}

double NetworkServer::Now() const {
    return NetClockSeconds() - _startedAt;
}

void NetworkServer::Spawn(Weak<NetworkBehaviour> object, Connection owner) {
    if (object->_server) throw InvalidOperationError("The object has already been spawned");
    object->_server = this;
    object->_netId = ++_lastNetId;
    object->_owner = owner.Pointer();
    _objects.emplace(object->_netId, object);
    for (const auto& connection : _connections) {
        if (connection->_hasObjects) Announce(connection, *object);
    }
}

void NetworkServer::SetOwner(Weak<NetworkBehaviour> object, Connection owner) {
    const auto previous = object->Owner();
    if (previous == owner) return;
    object->_owner = owner.Pointer();
    for (const auto& connection : {previous, owner}) {
        if (!connection || !connection->_hasObjects) continue;
        NetDataWriter content;
        NetValue::Put(content, object->_netId);
        content.Put(connection == owner);
        Post(connection, Delivery::ReliableOrdered, NetworkPart::Ownership, content);
    }
}

void NetworkServer::SetPlayer(Connection connection, Weak<NetworkBehaviour> object) {
    connection->_player = object;
    Spawn(object, connection);
}

void NetworkServer::Receive() {
    while (const auto event = _link.Poll()) {
        switch (event->Type) {
            case LinkEvent::Requested:
                if (Admits && !Admits(event->Data)) break;
                event->Peer->Accept();
                _connections.push_back(New<NetworkConnection>(event->Peer, event->Data));
                _connections.back()->_lastMessageTime = Now();
                OnConnected(_connections.back());
                break;
            case LinkEvent::Disconnected: Drop(Find(event->Peer)); break;
            case LinkEvent::Received:
                if (const auto sender = Find(event->Peer)) TakePacket(sender, event->Data);
                break;
            default: break;
        }
    }
}

void NetworkServer::TakePacket(const Connection& sender, const Bytes& packet) {
    const double since = Now() - std::exchange(sender->_lastMessageTime, Now());
    sender->_recentBytes = std::max(0.0, sender->_recentBytes - since * MaxBytesPerSecond);
    Charge(sender, static_cast<double>(packet.size()));
    try {
        NetworkOutbox::Open(packet, [&](NetworkPart kind, NetDataReader content) {
            if (sender->IsConnected()) TakePart(sender, kind, content);
        });
    } catch (const FormatError& error) {
        Log::Warning("Client {} sends nonsense: {}", sender->Id(), error.what());
        sender->Disconnect("Malformed packet");
    }
}

void NetworkServer::Charge(const Connection& sender, double bytes) {
    sender->_recentBytes += bytes;
    if (sender->_recentBytes <= MaxBurstBytes || !sender->IsConnected()) return;
    Log::Warning("Client {} floods the server", sender->Id());
    sender->Disconnect("Too much traffic");
}

void NetworkServer::TakePart(const Connection& sender, NetworkPart kind, NetDataReader& content) try {
    content.RequireFinite();
    switch (kind) {
        case NetworkPart::AskTime: {
            NetDataWriter answer;
            answer.PutAll(content.Get<double>(), Now());
            Post(sender, Delivery::Unreliable, NetworkPart::Time, answer);
            break;
        }
        case NetworkPart::Ready: ShowObjects(sender); break;
        case NetworkPart::WantPlayer: OnPlayerWanted(sender); break;
        case NetworkPart::Call: TakeCall(sender, content); break;
        case NetworkPart::Message: {
            Charge(sender, MessageBytes);
            const auto handler = _handlers.find(content.Get<std::uint16_t>());
            if (handler == _handlers.end()) throw FormatError("The message is unknown");
            handler->second(sender, content);
            break;
        }
        default: throw FormatError("Only a server may say that");
    }
    if (content.AvailableBytes() > 0) throw FormatError("A message is too long");
} catch (const FormatError&) {
    throw;
} catch (const RangeError& error) {
    Log::Warning("Client {} is refused: {}", sender->Id(), error.what());
    if (++sender->_offences == MaxOffences) throw FormatError(error.what());
} catch (...) {
    Log::Exception("Message from a client");
}

void NetworkServer::TakeCall(const Connection& sender, NetDataReader& content) {
    int netId = 0;
    NetValue::Read(content, netId);
    const auto index = content.Get<std::uint8_t>();
    const auto found = _objects.find(netId);
    if (found == _objects.end() || !found->second || found->second->Owner() != sender) {
        content.GetRemainingBytes();  // The sender may have owned the object when it sent this.
        return;
    }
    const auto object = found->second;
    if (index >= object->_calls.size() || !object->_calls[index]->RunsOnServer()) {
        throw FormatError("The object has no such call");
    }
    object->_calls[index]->Run(content);
}

void NetworkServer::Drop(const Connection& connection) {
    if (!connection) return;
    std::erase(_connections, connection);
    for (const auto& [id, object] : _objects) {
        if (object && object->Owner() == connection) object->_owner.reset();
    }
    OnDisconnected(connection);
}

NetworkServer::Connection NetworkServer::Find(const Shared<LinkPeer>& peer) const {
    const auto found = std::ranges::find_if(_connections, [&](const auto& each) { return each->_peer == peer; });
    return found == _connections.end() ? Connection() : *found;
}

void NetworkServer::ShowObjects(const Connection& connection) {
    if (std::exchange(connection->_hasObjects, true)) return;
    for (const auto& [id, object] : _objects) {
        if (object) Announce(connection, *object);
    }
}

void NetworkServer::Announce(const Connection& connection, const NetworkBehaviour& object) {
    NetDataWriter content;
    content.Put(SpawnMessage{.ClassCode = NameCode(TypeName(typeid(object))),
                             .NetId = object._netId,
                             .Position = object.GetTransform()->Position(),
                             .Rotation = object.GetTransform()->Rotation(),
                             .IsOwned = object.Owner() == connection,
                             .IsPlayer = connection->_player.Get() == &object});
    for (const auto* const member : object._members) member->WriteAll(content);
    Post(connection, Delivery::ReliableOrdered, NetworkPart::Spawn, content);
}

void NetworkServer::Send() {
    for (auto each = _objects.begin(); each != _objects.end();) {
        if (each->second) {
            ++each;
            continue;
        }
        NetDataWriter content;
        NetValue::Put(content, each->first);
        SendToViewers(Delivery::ReliableOrdered, NetworkPart::Despawn, content);
        each = _objects.erase(each);
    }
    if (Now() >= _changesDueAt) {
        // Frames that come a little early or late must not halve the rate.
        _changesDueAt = std::max(_changesDueAt, Now() - SecondsBetweenChanges) + SecondsBetweenChanges;
        ++_round;
        for (const auto& [id, object] : _objects) SendChanges(*object);
    }
    for (const auto& connection : _connections) {
        const auto send = [&] { connection->_outbox.SendTo(*connection->_peer); };
        if (!Guarded("What a client is sent", send)) connection->Disconnect("Something is missing");
    }
}

void NetworkServer::SendChanges(NetworkBehaviour& object) {
    NetDataWriter changes;
    std::uint32_t mask = 0;
    for (std::size_t i = 0; i < object._members.size(); ++i) {
        if (object._members[i]->_changes == Changes::Rare && object._members[i]->_hasChanged) mask |= 1U << i;
    }
    if (mask != 0) {
        NetValue::Put(changes, object._netId);
        NetValue::PutCompact(changes, mask);
        for (std::size_t i = 0; i < object._members.size(); ++i) {
            if (mask >> i & 1) object._members[i]->WriteChanges(changes);
        }
        SendToViewers(Delivery::ReliableOrdered, NetworkPart::Changes, changes);
    }

    const auto isMoving = [](const SyncedMember* each) {
        return each->_changes == Changes::Constant && each->_hasChanged;
    };
    const bool hasMoved = std::ranges::any_of(object._members, isMoving);
    const bool hadMoved = std::exchange(object._isSettling, hasMoved);
    if (hasMoved || hadMoved) {
        NetDataWriter values;
        NetValue::Put(values, object._netId);
        values.Put(_round);
        for (const auto* const member : object._members) {
            if (member->_changes == Changes::Constant) member->WriteAll(values);
        }
        // The last values of all must arrive, so they are sent once more.
        SendToViewers(hasMoved ? Delivery::Unreliable : Delivery::ReliableOrdered, NetworkPart::Constants, values);
    }
    for (auto* const member : object._members) member->_hasChanged = false;
}

void NetworkServer::SendToViewers(Delivery delivery, NetworkPart kind, const NetDataWriter& content,
                                  const Connection& except) {
    for (const auto& connection : _connections) {
        if (connection->_hasObjects && connection != except) Post(connection, delivery, kind, content);
    }
}

}  // namespace engine
