/*
 * Runs the client's end of an online game, keeping copies of the server's objects in `_objects`
 * under their net ids. `Receive` polls the link and passes each part of a packet to `TakePart`,
 * which spawns, changes, calls or despawns these objects. What goes the other way is only queued
 * in `_outbox` until `Send` hands it to the server. Hooks of the game run in the midst of this and
 * may destroy an object, so it is held by weak references that are tested again after them.
 */
#include "engine/netplay/network_client.h"

#include <algorithm>
#include <utility>

#include "engine/core/log.h"
#include "engine/net/net_clock.h"
#include "engine/netplay/net_value.h"
#include "engine/netplay/remote_call.h"
#include "engine/netplay/spawn_message.h"
#include "engine/netplay/synced.h"
#include "engine/scene/instantiate.h"

namespace engine {
namespace {

/// Often enough for whoever takes a second of silence for a lost connection.
constexpr double SecondsBetweenQuestions = 0.1;

}  // namespace

NetworkClient::~NetworkClient() {
    // The objects may outlive the client, so none may keep its pointer to it. An entry is empty
    // when its object has already been destroyed.
    for (const auto& [id, object] : _objects) {
        if (object) object->_client = nullptr;
    }
}

void NetworkClient::Connect(const std::string& host, int port, Bytes greeting) {
    if (IsActive()) throw InvalidOperationError("The client is connected already");
    // Whatever was queued before is dropped here, so `Ready` and `WantPlayer` take effect only
    // when called after `Connect`.
    _outbox = {};
    _clock = {};  // The device's own clock stands still while it sleeps.
    _server = _link.Connect(host, port, std::move(greeting));
}

void NetworkClient::Disconnect() {
    // `_server` is kept, since `Receive` heeds only the events of that peer and despawns the
    // objects when its end is reported.
    if (_server) _server->Disconnect();
}

void NetworkClient::Ready() {
    _outbox.Add(Delivery::ReliableOrdered, NetworkPart::Ready, {});
}

void NetworkClient::WantPlayer() {
    _outbox.Add(Delivery::ReliableOrdered, NetworkPart::WantPlayer, {});
}

void NetworkClient::Receive() {
    const double clock = NetClockSeconds();
    while (const auto event = _link.Poll()) {
        // Events of an earlier connection may still be waiting in the link, and must not touch the
        // objects of the present one.
        if (event->Peer != _server) continue;
        if (event->Type == LinkEvent::Connected) {
            _lastMessageTime = clock;
            OnConnected();
        } else if (event->Type == LinkEvent::Disconnected) {
            DespawnAll();
            OnDisconnected(event->Reason, event->Text);
        } else if (event->Type == LinkEvent::Received) {
            _lastMessageTime = clock;
            Guarded("Packet from the game's server", [&] {
                NetworkOutbox::Open(event->Data, [&](NetworkPart kind, NetDataReader content) {
                    // A time or position that is not finite then throws while it is read, before
                    // it gets to the clock or a new object.
                    content.RequireFinite();
                    // Each part has a guard of its own inside the packet's, so that an error in
                    // one need not cost those behind it.
                    Guarded("Message from the game's server", [&] { TakePart(kind, content); });
                });
            });
        }
    }
    // The clock's estimate may be corrected downwards; the maximum keeps `_now` from running
    // backwards.
    if (IsConnected()) _now = std::max(_now, _clock.At(clock));
}

void NetworkClient::Send() {
    if (!IsConnected()) return;
    if (const double clock = NetClockSeconds(); clock >= _askTimeAt) {
        // Counted from now and not from when the question was due, so a long pause is not followed
        // by a burst of questions.
        _askTimeAt = clock + SecondsBetweenQuestions;
        NetDataWriter question;
        question.Put(clock);
        _outbox.Add(Delivery::Unreliable, NetworkPart::AskTime, question);
    }
    _outbox.SendTo(*_server);
}

void NetworkClient::TakePart(NetworkPart kind, NetDataReader& content) {
    switch (kind) {
        case NetworkPart::Time: {
            // Read in a statement of its own, because C++ does not fix the order in which
            // arguments are evaluated, and two reads in one call could be swapped.
            const auto askedAt = content.Get<double>();
            _clock.Add(askedAt, content.Get<double>(), NetClockSeconds());
            break;
        }
        case NetworkPart::Spawn: TakeSpawn(content); break;
        case NetworkPart::Despawn: {
            int netId = 0;
            NetValue::Read(content, netId);
            Despawn(netId);
            break;
        }
        case NetworkPart::Ownership:
            if (const auto object = FindObject(content)) SetOwned(object, content.Get<bool>());
            break;
        case NetworkPart::Changes: TakeChanges(content); break;
        case NetworkPart::Constants: TakeConstants(content); break;
        case NetworkPart::Call: TakeCall(content); break;
        case NetworkPart::Message:
            // A message without a handler is ignored, whereas an unknown kind of part throws.
            if (const auto handler = _handlers.find(content.Get<std::uint16_t>()); handler != _handlers.end()) {
                handler->second(content);
            }
            break;
        default: throw FormatError("Only a client may say that");
    }
}

void NetworkClient::TakeSpawn(NetDataReader& content) {
    const auto message = content.Get<SpawnMessage>();
    const auto found = _templates.find(message.ClassCode);
    if (found == _templates.end()) throw FormatError("There is no template for an object of the server's");
    const auto kind = found->second;  // What follows may add templates.

    const auto object = Instantiate(kind.Original, message.Position, message.Rotation);
    object->_client = this;
    object->_netId = message.NetId;
    // Entered before the members are read: should the packet break off there, a later despawn
    // still finds the object.
    _objects[message.NetId] = object;
    if (message.IsPlayer) _player = object;
    // The values carry no names, so the server must have written the same members in the same
    // order.
    for (auto* const member : object->_members) member->ReadAll(content);

    kind.WhenSpawned(object);
    // Hooks run only after all members are read, so each sees the complete new state. Any of them
    // may destroy the object, hence the test at every step.
    for (std::size_t i = 0; object && i < object->_members.size(); ++i) object->_members[i]->Announce();
    if (object && message.IsOwned) SetOwned(object, true);
}

void NetworkClient::TakeChanges(NetDataReader& content) {
    const auto object = FindObject(content);
    if (!object) return;
    // Bit i stands for member i: a mask of 5, binary 101, is followed by changes for members 0 and
    // 2 only.
    const auto mask = NetValue::GetCompact(content);
    const auto isMeant = [&](std::size_t index) { return (mask >> index & 1) != 0; };
    const auto count = object->_members.size();
    for (std::size_t i = 0; i < count; ++i) {
        if (isMeant(i)) object->_members[i]->ReadChanges(content);
    }
    for (std::size_t i = 0; object && i < count; ++i) {
        if (isMeant(i)) object->_members[i]->Announce();
    }
}

void NetworkClient::TakeConstants(NetDataReader& content) {
    const auto object = FindObject(content);
    const auto round = content.Get<std::uint16_t>();
    // The signed difference lets the round wrap around: after 65,535, round 2 gives 3 and is
    // taken, while 65,534 gives -1 and is dropped. An equal round gives 0 and is applied again.
    if (!object || static_cast<std::int16_t>(round - object->_round) < 0) return;  // A newer one has overtaken it.
    object->_round = round;
    for (auto* const member : object->_members) {
        if (member->_changes == Changes::Constant) member->ReadAll(content);
    }
    for (std::size_t i = 0; object && i < object->_members.size(); ++i) object->_members[i]->Announce();
}

void NetworkClient::TakeCall(NetDataReader& content) {
    const auto object = FindObject(content);
    const auto index = content.Get<std::uint8_t>();
    if (!object) return;
    // The index is the call's place in `_calls`, and the server may start only those that run on
    // clients.
    if (index >= object->_calls.size() || object->_calls[index]->RunsOnServer()) {
        throw FormatError("The object has no such call");
    }
    object->_calls[index]->Run(content);
}

void NetworkClient::SetOwned(const Weak<NetworkBehaviour>& object, bool isOwned) {
    // The flag changes before the hook runs, so the hook already finds the new `IsOwned`, and a
    // repeated message calls no hook.
    if (std::exchange(object->_isOwned, isOwned) == isOwned) return;
    isOwned ? object->WhenOwnershipGained() : object->WhenOwnershipLost();
}

void NetworkClient::Despawn(int netId) {
    // Taking the entry out first means that a hook which despawns the same number again finds
    // nothing, and that `DespawnAll` comes to an end.
    const auto found = _objects.extract(netId);
    if (!found || !found.mapped()) return;
    const auto object = found.mapped();
    // Through a reference to the object, `typeid` gives its actual class, whose name code is
    // looked up among the templates.
    const auto& behaviour = *object;
    if (const auto kind = _templates.find(NameCode(TypeName(typeid(behaviour)))); kind != _templates.end()) {
        kind->second.WhenDespawned(object);
    }
    // The hook may have destroyed the object itself.
    if (object) Destroy(object->GetObject());
}

// Begins anew at the first entry each time, since a hook may change `_objects` and leave an
// iterator invalid.
void NetworkClient::DespawnAll() {
    while (!_objects.empty()) Despawn(_objects.begin()->first);
}

// An unknown number gives an empty reference and no error, because unreliable news of an object
// can arrive after its despawn. The number is consumed either way, so the caller reads on behind
// it.
Weak<NetworkBehaviour> NetworkClient::FindObject(NetDataReader& content) const {
    int netId = 0;
    NetValue::Read(content, netId);
    const auto found = _objects.find(netId);
    return found == _objects.end() ? Weak<NetworkBehaviour>() : found->second;
}

}  // namespace engine
